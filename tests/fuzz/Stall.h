// A component with one field of each type that content and scripts can reach, for the fuzz targets. Each of them is a
// program of one file, so its descriptions may stand here.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/bundles/Bundle.h"
#include "engine/objects/Callback.h"
#include "engine/objects/SceneObject.h"

namespace fuzz {

using namespace engine;

enum class Mood { Fine, Bad };

struct Price {
    int gold = 0;
    std::string note;

    int Twice() const { return gold * 2; }
    static void Describe(ClassBuilder<Price>& self);
};

// One field of each type that a template can hold.
class Stall : public Component {
    DESCRIBED(Stall, Component)

public:
    std::string text;
    bool busy = false;
    Mood mood = Mood::Fine;
    Vector3 place{0};
    std::vector<Price> prices;
    std::vector<bool> open;
    std::vector<float> sizes;
    Ref<Stall> next;
    Ref<SceneObject> ware;
    Ref<DataAsset> notes;
    std::vector<Ref<SceneObject>> wares;
    std::vector<std::vector<int>> rows;
    std::map<int, std::vector<int>> groups;
    Callback<Value(Value)> pass;
    CallbackList<void()> onClick;

    void Click() {}
    int Sum(const std::vector<float>& numbers) { return static_cast<int>(numbers.size()); }
    Value Pass(Value value) { return pass ? pass(value) : value; }
    const std::vector<Price>& Prices() const { return prices; }
};

DESCRIBE_ENUM(Mood) {
    MEMBER(Fine);
    MEMBER(Bad);
}

DESCRIBE(Price) {
    FIELD(gold);
    FIELD(note);
    METHOD(Twice);
    self.Constructor<>();
}

DESCRIBE(Stall) {
    FIELD(text);
    FIELD(busy);
    FIELD(mood);
    FIELD(place);
    FIELD(prices);
    FIELD(open);
    FIELD(sizes);
    FIELD(next);
    FIELD(ware);
    FIELD(notes);
    FIELD(wares);
    FIELD(rows);
    FIELD(groups).stored = false; // what can't stand in a template
    FIELD(pass);
    FIELD(onClick);
    METHOD(Click);
    METHOD(Sum);
    METHOD(Pass);
    METHOD(Prices);
}

} // namespace fuzz
