// Bodies without anything to see, for tests of entities. They stand as soon as LoadAll is called, and note what they
// hear.
#pragma once

#include <algorithm>
#include <string>
#include <utility>
#include <vector>

#include "client/presentation/avatar/Body.h"
#include "client/presentation/avatar/Makers.h"
#include "client/presentation/avatar/XObjectHead.h"

namespace client {

// Notes what is shown on it.
class FakeBoard : public XObjectHead {
    DESCRIBED(FakeBoard, XObjectHead)

public:
    void SetVest(bool isShown) override { isOwner = isShown; }
    void MonsterFlyString(MonsterFlyStringType, const std::string& text, const Vector3&) override { Note(text); }
    void NewFlyString(tagDropFlyType, const std::string& text, const Vector3&) override { Note(text); }

    bool isOwner = false;
    std::vector<std::string> numbers; // that flew off

private:
    void Note(const std::string& text) { numbers.push_back(text); }
};
inline void FakeBoard::Describe(ClassBuilder<FakeBoard>&) {}
// Makes the class known by name; inline, so that all files which take in this header share one.
inline const KnownClass<FakeBoard> fakeBoard("FakeBoard");

class FakeBody : public IBody {
public:
    // In the order in which they were made. It owns none of them: an entry turns null when its
    // body goes, and keeps its place.
    static inline std::vector<Ref<FakeBody>> s_all;
    // Set to false after Provide, it holds loading back until LoadAll.
    static inline bool s_loadsAtOnce = true;

    // Answers ask::newBody.
    static void Provide() {
        // Both are static, so what an earlier test left has to go.
        s_all.clear();
        s_loadsAtOnce = true;
        ask::newBody.AnswerWith([](EBehaviourType, IAvatarListener* listener) -> std::shared_ptr<IBody> {
            auto body = std::make_shared<FakeBody>();
            body->listener = listener;
            s_all.emplace_back(body.get());
            return body;
        });
    }
    static void LoadAll() {
        // Goes through a copy, because a listener may make new bodies, which would be added to
        // s_all in the middle of the loop.
        for (const Ref<FakeBody>& body : std::vector(s_all)) {
            // The flag is set before the call, so a body reports its loading once, even if LoadAll
            // is called again.
            if (body && !std::exchange(body->isLoaded, true))
                body->listener->OnModelLoaded();
        }
    }

    void OnAppear(std::shared_ptr<XAvatarAttr> attr) override {
        look = *attr;
        // While loading is held back the flag stays untouched, so that LoadAll still finds the
        // body unloaded.
        if (s_loadsAtOnce && !std::exchange(isLoaded, true))
            listener->OnModelLoaded();
    }
    using IBody::HandleEvent;
    // Notes each event in heard, then keeps the arguments of the few that tests ask about.
    void HandleEvent(EAvatarEvent evt, Arguments args) override {
        heard.push_back(evt);
        if (evt == EAvatarEvent::evtVisible)
            isVisible = args[0].As<bool>();
        if (evt == EAvatarEvent::evtShowName)
            isNamed = args[0].As<bool>();
        // The second argument is read only when the first is true; otherwise the text goes back to
        // 0.
        if (evt == EAvatarEvent::evtQuestState)
            stateText = args[0].As<bool>() ? args[1].As<int>() : 0;
        if (evt == EAvatarEvent::evtAnimation)
            clips.push_back(args[0].As<EAnimName>());
    }
    // HeadUI is null until this has been called. The board belongs to its own object in the scene;
    // the body keeps a reference.
    FakeBoard* MakeBoard() {
        auto* board = SceneObject::Make("board")->AddComponent<FakeBoard>();
        head = board;
        return board;
    }
    long Count(EAvatarEvent evt) const { return std::ranges::count(heard, evt); }
    void Breathe() override { ++steps; }
    void OnStep() override {}
    void OnDead(EDeadEffect) override {}
    X3dModel* Master() const override { return nullptr; }
    X3dModel* MountModel() const override { return nullptr; }
    XObjectHead* HeadUI() const override { return head.Get(); }
    SceneObject* GetSkeleton(ESkeleton) const override { return nullptr; }
    float Radius() const override { return 0.5f; }
    bool GetHeadPosInfo(Vector3&, SceneObject*&) const override { return false; }
    // The pointer becomes a flag: null means that the body takes no taps any more.
    void AddBehaviourListener(EBehaviourType, IBehaviourListener* listener) override { takesTaps = listener; }
    void SetMoveTarget(EMoveTarget_Type, SceneObject*, const Vector3&) override {}
    void CancelMoveTarget() override {}
    void ReAttachWeapon() override {}
    void SetXRayType(EXRayMatType) override {}
    void SetWeaponXRayType(EXRayMatType) override {}
    void SetTag(const std::string&) override {}

    IAvatarListener* listener = nullptr;
    Ref<XObjectHead> head;
    XAvatarAttr look;
    std::vector<EAvatarEvent> heard;
    std::vector<EAnimName> clips;
    bool isLoaded = false;
    bool isVisible = true;
    bool isNamed = true;
    bool takesTaps = false;
    int steps = 0;
    int stateText = 0; // over the head
};

} // namespace client
