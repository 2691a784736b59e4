/*
 * Checks Value, which holds a number, text, enum, list, record or object along with its exact
 * kind. As demands that kind and throws ValueError otherwise, while To converts and answers
 * nullopt where the content does not fit. Fruit and Item are described here so that the tests have
 * an enum and a record of their own.
 */
#include "engine/objects/description/Value.h"

#include <limits>

#include "engine/objects/Callback.h"
#include "tests/engine/objects/Diary.h"

namespace engine {

namespace {

// The gap matters: 5 differs from Pear's position, and 3 names no member, so its text falls back
// to the number.
enum class Fruit { Apple, Pear = 5 };

struct Item {
    int64_t id = 0;
    std::string name;

    static void Describe(ClassBuilder<Item>& self);
};

DESCRIBE_ENUM(Fruit) {
    MEMBER(Apple);
    MEMBER(Pear);
}

DESCRIBE(Item) {
    FIELD(id);
    FIELD(name);
}

} // namespace

TEST_F(ObjectsTest, ValuesKnowTheirExactKind) {
    EXPECT_EQ(Value().Kind(), ValueKind::None);
    EXPECT_EQ(Value(uint8_t(7)).Kind(), ValueKind::UInt8);
    EXPECT_EQ(Value(7LL).Kind(), ValueKind::Int64);
    EXPECT_EQ(Value("text").Kind(), ValueKind::Text);
    EXPECT_EQ(Value(Fruit::Pear).Kind(), ValueKind::Enum);
    EXPECT_EQ(Value(std::vector<int>{1}).Kind(), ValueKind::List);
    EXPECT_EQ(Value(Item{}).Kind(), ValueKind::Record);
    EXPECT_EQ(Value(7).As<int>(), 7);
    // The number would fit, but As does not widen.
    EXPECT_THROW(Value(7).As<int64_t>(), ValueError);
    EXPECT_THROW(Value().As<std::string>(), ValueError);
}

TEST_F(ObjectsTest, ValuesHaveATextFormAndAreReadBackFromIt) {
    const std::pair<Value, const char*> cases[] = {
        {true, "True"},
        {7, "7"},
        {0.5f, "0.5"},
        {5.0, "5"},
        {Fruit::Pear, "Pear"},
        {static_cast<Fruit>(3), "3"},
        {Vector3(1, 2, 0.5f), "(1, 2, 0.5)"},
        {Value(), ""},
    };
    for (const auto& [value, text] : cases)
        EXPECT_EQ(value.ToText(), text);
    auto comesBack = []<class T>(T number) {
        EXPECT_EQ(Value(Value(number).ToText()).To<T>(), number) << Value(number).ToText();
    };
    auto limitsComeBack = [&]<class... T>(std::type_identity<T>...) {
        (comesBack(std::numeric_limits<T>::min()), ...);
        (comesBack(std::numeric_limits<T>::max()), ...);
    };
    // The 64-bit limits would not survive a detour through double, and the 8-bit types must be
    // written as numbers, not as characters.
    limitsComeBack(std::type_identity<int8_t>(), std::type_identity<uint8_t>(), std::type_identity<int16_t>(),
                   std::type_identity<uint16_t>(), std::type_identity<int32_t>(), std::type_identity<uint32_t>(),
                   std::type_identity<int64_t>(), std::type_identity<uint64_t>(), std::type_identity<bool>());
    comesBack(-0.25f);
    comesBack(1e-300);
    EXPECT_EQ(Value("tRUE").To<bool>(), true);
    EXPECT_EQ(Value("-12").To<int16_t>(), -12);
    EXPECT_EQ(Value("Pear").To<Fruit>(), Fruit::Pear);
    EXPECT_EQ(Value("x").To<int>(), std::nullopt);
}

TEST_F(ObjectsTest, ConversionsTellWhatDoesNotFit) {
    EXPECT_EQ(Value(300).To<uint8_t>(), std::nullopt);
    EXPECT_EQ(Value(-1).To<uint64_t>(), std::nullopt);
    EXPECT_EQ(Value(std::numeric_limits<uint64_t>::max()).To<int64_t>(), std::nullopt);
    // Out of range such a cast is undefined in C++, so the range has to be checked first.
    EXPECT_EQ(Value(1e300).To<int64_t>(), std::nullopt);
    EXPECT_EQ(Value(1e300).To<float>(), std::nullopt);
    EXPECT_EQ(Value(2.9).To<int>(), 2);
    EXPECT_EQ(Value(5).To<Fruit>(), Fruit::Pear);
    EXPECT_EQ(Value(std::vector<double>{1, 2, 3}).To<Vector3>(), Vector3(1, 2, 3));
    EXPECT_EQ((Value(std::vector<Value>{1, 2.0f}).To<std::vector<int>>()), (std::vector<int>{1, 2}));
}

TEST_F(ObjectsTest, KeysMatchByNumberAcrossWidths) {
    std::unordered_map<Value, int, ValueKeyHash, ValueKeyEqual> map;
    // Equal keys must also hash alike, so 5 as int, as uint8_t and as Pear lead to one entry.
    map[5] = 1;
    EXPECT_EQ(map.count(uint8_t(5)), 1u);
    EXPECT_EQ(map.count(Fruit::Pear), 1u);
    EXPECT_EQ(map.count("5"), 0u);
    // Its 64 bits are the same as those of the largest uint64_t, so comparing has to mind the
    // sign.
    map[int64_t(-1)] = 2;
    EXPECT_EQ(map.count(std::numeric_limits<uint64_t>::max()), 0u);
}

TEST_F(ObjectsTest, RecordsAndListsAreSharedByTheValuesThatHoldThem) {
    Value value(Item{3, "sword"});
    // Copying a Value does not copy the record, so the new id shows through both.
    Value same = value;
    same.As<Item>().id = 4;
    EXPECT_EQ(value.As<Item>().id, 4);
    EXPECT_EQ(value, same);
    EXPECT_EQ(value.DescribedClass()->FindField("name")->Get(&value.As<Item>()).As<std::string>(), "sword");
}

TEST_F(ObjectsTest, ObjectsInValuesReadAsNoneOnceTheyAreGone) {
    Diary* diary = Write("a");
    Value value(diary);
    EXPECT_EQ(value.As<Diary*>(), diary);
    EXPECT_EQ(value.As<Component*>(), diary);
    // A base class of the object is accepted, an unrelated class throws. Once the object is gone,
    // asking for its own class gives null instead.
    EXPECT_THROW(value.As<SceneObject*>(), ValueError);
    diary->Owner().Destroy();
    Frame::Step(0);
    EXPECT_EQ(value.As<Diary*>(), nullptr);
}

} // namespace engine
