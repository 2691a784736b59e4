/*
 * Carries calls from the client to functions in the scripts' global tables and turns the answers
 * into C++ types. Most wrappers go through Ask, which finds the function anew on each call, logs
 * errors and then gives none; AskMethod does the same with the table as first argument. A reader
 * then makes the result: IsTrue and ToNumber go by the text, Converted by conversion, IsScriptTrue
 * by a real boolean only. They differ in what they accept, so exchanging one for another changes
 * results. NewInstance differs in that it lets errors through to its caller.
 */
#include "client/script/LuaCalls.h"

#include <charconv>

#include "client/core/Helper.h"
#include "client/resources/BuildConfiguration.h"
#include "client/resources/ResourceFolders.h"
#include "client/toolbox/MobileUtil.h"
#include "client/toolbox/XUtil.h"
#include "engine/base/Unicode.h"
#include "engine/scripts/ScriptRuntime.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"

namespace client::lua {

namespace {

// Null when no runtime is there yet, and also when the global of that name is something other than
// a table.
Table FindTable(const std::string& name) {
    ScriptRuntime* scripts = ScriptRuntime::Current();
    Value table = scripts ? scripts->Global(name) : Value();
    return table.Is<Table>() ? table.As<Table>() : nullptr;
}

// Takes a null table too, so the result of FindTable can be passed on unchecked; the callback is
// then empty.
AnyCallback FindFunction(const Table& table, const std::string& name) {
    Value function = table ? table->Get(name, TypeOf<Value>()) : Value();
    return function.Is<AnyCallback>() ? function.As<AnyCallback>() : AnyCallback();
}

// The result as the wanted type, where it can be one; none for all that goes wrong.
template <class... Args>
Value Ask(const TypeInfo& wanted, const std::string& table, const std::string& function, const Args&... args) {
    // One element more than there are arguments, because an array can't have length zero. The
    // count passed below leaves it out: two arguments make three elements, of which two are sent.
    Value arguments[sizeof...(Args) + 1] = {Value(args)...};
    // Lookup, call and conversion to the wanted type all happen inside the try, so an exception
    // from any of them ends as none. The arguments are converted before it.
    try {
        ScriptRuntime* scripts = ScriptRuntime::Current();
        AnyCallback call = scripts ? scripts->FindFunction(table, function) : AnyCallback();
        return call(Arguments(arguments, sizeof...(Args)), wanted);
    } catch (const std::exception& error) {
        Helper::LogError(XUtil::FormatException(error));
        return {};
    }
}
// Asks for a plain Value, which leaves it to the readers below to judge what the script gave.
template <class... Args>
Value Ask(const std::string& table, const std::string& function, const Args&... args) {
    return Ask(TypeOf<Value>(), table, function, args...);
}

// With the table itself first.
template <class... Args>
Value AskMethod(const std::string& table, const std::string& function, const Args&... args) {
    return Ask(table, function, FindTable(table), args...);
}

// Answers are read from their texts: a number is never true.
bool IsTrue(const Value& answer) {
    // Lowered first, so "True" and "true" both count, while the number 1 has another text and
    // gives false.
    return engine::Lowered(answer.ToText()) == "true";
}

int ToNumber(const Value& answer) {
    std::string text = answer.ToText();
    int number = 0;
    // The whole text must be one int: "12" gives 12, but "12.5" stops at the point and gives 0, as
    // do an empty text and a number too large for int.
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? number : 0;
}

template <class T>
T Converted(const Value& answer, T otherwise = {}) {
    // For bool a number counts by being other than 0, so 2 is true here, though IsTrue would call
    // it false. Whatever can't be converted gives the fallback.
    if constexpr (std::is_same_v<T, bool>) {
        if (answer.Is<double>())
            return answer.As<double>() != 0;
    }
    return answer.To<T>().value_or(otherwise);
}

// The strictest reader: the number 1 and the text "true" are both false here.
bool IsScriptTrue(const Value& answer) {
    return answer.Is<bool>() && answer.As<bool>();
}

PlayerInfo ReadPlayer(const ScriptTable& table) {
    PlayerInfo info;
    // T follows from the field, so each key is read as the type its field has in PlayerInfo;
    // changing a field's type also changes how the script's value is read.
    auto read = [&table]<class T>(const char* key, T& field) { field = table.Read<T>(key); };
    read("m_actorID", info.m_actorID);
    read("m_fightPower", info.m_fightPower);
    read("m_gender", info.m_gender);
    read("m_handle", info.m_handle);
    read("m_headID", info.m_headID);
    read("m_hp", info.m_hp);
    read("m_job", info.m_job);
    read("m_joinTime", info.m_joinTime);
    read("m_level", info.m_level);
    read("m_circle", info.m_circle);
    read("m_maxhp", info.m_maxhp);
    read("m_maxmp", info.m_maxmp);
    read("m_mp", info.m_mp);
    read("m_name", info.m_name);
    read("m_unionName", info.m_unionName);
    read("m_posX", info.m_posX);
    read("m_posY", info.m_posY);
    read("m_sceneID", info.m_sceneID);
    read("m_playState", info.m_playState);
    read("m_itemType", info.m_itemType);
    read("m_teamMemberCount", info.m_teamMemberCount);
    read("m_teamMemberMaxCount", info.m_teamMemberMaxCount);
    read("m_isPlayerInTeam", info.m_isPlayerInTeam);
    read("m_weaponid", info.m_weaponid);
    read("m_modelId", info.m_modelId);
    read("m_wingid", info.m_wingid);
    // Goes through Converted so that a script may hold a number here: 1 gives true, 0 gives false.
    info.m_wingpeidai = Converted<bool>(table.Get("m_wingpeidai", TypeOf<Value>()));
    read("m_magicequipid", info.m_magicequipid);
    read("m_vip", info.m_vip);
    read("m_minNeedLv", info.m_minNeedLv);
    read("m_maxNeedLv", info.m_maxNeedLv);
    read("m_touxianID", info.m_touxianID);
    return info;
}

} // namespace

// --- Script classes ---

Table NewInstance(const std::string& className, const Value& creator) {
    ScriptRuntime* scripts = ScriptRuntime::Current();
    Value type = scripts && !className.empty() ? scripts->Global(className) : Value();
    Value make = type.Is<Table>() ? type.As<Table>()->Get("new", TypeOf<Value>()) : Value();
    // Only a missing class or "new" ends quietly here. A "new" of some other kind goes on to the
    // conversion below and isn't taken for a missing one.
    if (make.IsNone())
        return nullptr;
    Value arguments[] = {creator};
    // Without a creator the count is 0, so "new" gets no argument at all.
    Value instance = make.As<AnyCallback>()(Arguments(arguments, creator.IsNone() ? 0 : 1));
    return instance.IsNone() ? nullptr : instance.As<Table>();
}

bool CallMethod(const Table& instance, const std::string& function, Arguments arguments) {
    AnyCallback method = FindFunction(instance, function);
    if (!method)
        return false;
    // The instance goes first, as in a method call with a colon in Lua; two arguments thus reach
    // the script as three.
    std::vector<Value> all{Value(instance)};
    all.insert(all.end(), arguments.begin(), arguments.end());
    try {
        method(all);
    } catch (const std::exception& error) {
        Helper::LogError(XUtil::FormatException(error));
    }
    // True says that the function exists, not that it succeeded: one that threw was logged and
    // still counts.
    return true;
}

// --- Windows ---

void UIManager::PrepareInitUI(int panelId, Object* viewOrTransform) {
    Ask("UIManager", "PrepareInitUI", panelId, viewOrTransform);
}

// Reaches the same script function as the overload above, which therefore gets either a number or
// a name as its first argument.
void UIManager::PrepareInitUI(std::string_view pageName, SceneObject* transform) {
    Ask("UIManager", "PrepareInitUI", pageName, transform);
}

bool UIManager::HasCreateUI() {
    // Only looks the function up and doesn't run it.
    return static_cast<bool>(FindFunction(FindTable("UIManager"), "CreateUI"));
}

void UIManager::CreateUI(int panelId, const Table& instance) {
    // Needs AskMethod: the script receives the UIManager table, then the id, then the instance.
    // PrepareInitUI gets no table, so the two ways of calling can't be swapped.
    AskMethod("UIManager", "CreateUI", panelId, instance);
}

void UIManager::DestroyUI(int panelId) {
    AskMethod("UIManager", "DestroyUI", panelId);
}

Value UIManager::FindUI(int panelId) {
    return AskMethod("UIManager", "FindUI", panelId);
}

// --- Quests ---

bool QuestManager::CIsChangeModel() {
    return IsTrue(Ask("QuestManager", "CIsChangeModel"));
}

bool QuestManager::CGetQuestState() {
    return IsTrue(Ask("QuestManager", "CGetQuestState"));
}

int QuestManager::CGetQuestStateIndex() {
    return ToNumber(Ask("QuestManager", "CGetQuestStateIndex"));
}

int QuestManager::CFindQuestCaijiIndex(int gatherId) {
    return ToNumber(Ask("QuestManager", "CFindQuestCaijiIndex", gatherId));
}

int QuestManager::CIsHasQuestGather(int gatherId) {
    Value answer = Ask("QuestManager", "CIsHasQuestGather", gatherId);
    // Scripts may answer with a boolean or a number: true becomes 1, 2 stays 2, and false becomes
    // 0 because its text is no number.
    return IsTrue(answer) ? 1 : ToNumber(answer);
}

std::string QuestManager::CGetQuestName(int questId) {
    Value name = Ask("QuestManager", "CGetQuestName", questId);
    // Only a text is taken; a number isn't turned into a name.
    return name.Is<std::string>() ? name.As<std::string>() : std::string();
}

bool QuestManager::CIsMainQuestFinish(int parameter) {
    return IsTrue(Ask("QuestManager", "CIsMainQuestFinish", parameter));
}

bool QuestManager::CIsMagicActiveFinish(int parameter) {
    return IsTrue(Ask("QuestManager", "CIsMagicActiveFinish", parameter));
}

void QuestManager::COpenGuildQuestUI() {
    Ask("QuestManager", "COpenGuildQuestUI");
}

// --- Teams ---

int TeamManager::CGetTeamID() {
    return Converted<int>(Ask("TeamManager", "CGetTeamID"));
}

bool TeamManager::CIsTeamMatching() {
    return Converted<bool>(Ask("TeamManager", "CIsTeamMatching"));
}

bool TeamManager::CIsMateMatching() {
    return Converted<bool>(Ask("TeamManager", "CIsMateMatching"));
}

void TeamManager::CCurSelectFubenItemSetNull() {
    Ask("TeamManager", "CCurSelectFubenItemSetNull");
}

int TeamManager::CCurSelectFubenItemSceneId() {
    return Converted<int>(Ask("TeamManager", "CCurSelectFubenItemSceneId"));
}

bool TeamManager::IsCaptain() {
    // Any number other than 0 is true, so an answer that CaptainActorId reads as 57 is true here.
    return Converted<bool>(Ask("TeamManager", "CGetCaptain"));
}

uint32_t TeamManager::CaptainActorId() {
    return Converted<uint32_t>(Ask("TeamManager", "CGetCaptain"));
}

int TeamManager::CGetTeamMemberCount() {
    // The fallback of -1 keeps a failed call apart from a count of 0.
    return Converted<int>(Ask("TeamManager", "CGetTeamMemberCount"), -1);
}

// The bytes are copied one for one, zeros included, because the range and not a terminator sets
// the length.
void TeamManager::CSetTeamMateAttrChange(uint64_t handle, const std::vector<uint8_t>& attributes, Object* entity) {
    // As a text, which costs far less than a list: this comes for everybody in sight.
    Ask("TeamManager", "CSetTeamMateAttrChange", handle, std::string(attributes.begin(), attributes.end()), entity);
}

void TeamManager::CIsMeTeamMate(uint64_t handle) {
    Ask("TeamManager", "CIsMeTeamMate", handle);
}

void TeamManager::CSetCoolDownTime(int time) {
    Ask("TeamManager", "CSetCoolDownTime", time);
}

void TeamManager::CReSet() {
    Ask("TeamManager", "CReSet");
}

uint64_t TeamManager::CGetCaptainHandle() {
    // Asks for uint64_t in the call itself, so the handle isn't read by way of a text or a double;
    // a double holds whole numbers exactly only up to 2 to the power of 53.
    Value handle = Ask(TypeOf<uint64_t>(), "TeamManager", "CGetCaptainHandle");
    return handle.Is<uint64_t>() ? handle.As<uint64_t>() : 0;
}

bool TeamManager::CIsInTeam() {
    return IsScriptTrue(Ask("TeamManager", "CIsInTeam"));
}

bool TeamManager::CIsHeInMyTeam(uint64_t handle) {
    return IsScriptTrue(Ask("TeamManager", "CIsHeInMyTeam", handle));
}

std::optional<PlayerInfo> TeamManager::CGetTeammateInfo(uint32_t actorId) {
    Value info = Ask("TeamManager", "CGetTeammateInfo", actorId);
    // An answer that is no table gives nullopt, which callers can tell from a member whose fields
    // are all 0.
    return info.Is<Table>() ? std::optional(ReadPlayer(*info.As<Table>())) : std::nullopt;
}

std::optional<std::vector<PlayerInfo>> TeamManager::CGetTeamList() {
    Value list = Ask("TeamManager", "CGetTeamList");
    if (!list.Is<Table>())
        return std::nullopt;
    std::vector<PlayerInfo> members;
    // Members come in the order of Keys(), and entries that are no tables are left out. An empty
    // table gives an empty list, not nullopt.
    for (const Value& key : list.As<Table>()->Keys()) {
        Value member = list.As<Table>()->Get(key, TypeOf<Value>());
        if (member.Is<Table>())
            members.push_back(ReadPlayer(*member.As<Table>()));
    }
    return members;
}

void TeamManager::CShirtPage(int panelType) {
    Ask("TeamManager", "CShirtPage", panelType);
}

// --- Settings and functions ---

bool XSettingManager::CIsCheckInSettingUI(int bit) {
    return IsTrue(Ask("XSettingManager", "CIsCheckInSettingUI", bit));
}

bool XSettingManager::CIsChatCheckInSettingUI(int bit) {
    return IsTrue(Ask("XSettingManager", "CIsChatCheckInSettingUI", bit));
}

bool XSettingManager::CIsTeamCheckInSettingUI(int bit) {
    return IsTrue(Ask("XSettingManager", "CIsTeamCheckInSettingUI", bit));
}

// The state comes before the bit. Swapped arguments would still compile, since bool and int
// convert to each other.
void XSettingManager::CSetSettingUICheckValue(bool state, int bit) {
    Ask("XSettingManager", "CSetSettingUICheckValue", state, bit);
}

void XSettingManager::CSetSettingUIChatCheckValue(bool state, int bit) {
    Ask("XSettingManager", "CSetSettingUIChatCheckValue", state, bit);
}

void XSettingManager::CAutoEatMedicine() {
    Ask("XSettingManager", "CAutoEatMedicine");
}

bool SystemManager::IsLuaOpenPanelFunction(int panelId) {
    return IsTrue(Ask("SystemManager", "IsLuaOpenPanelFunction", panelId));
}

// --- Guild, rewards, chat ---

bool GuildActivityManager::isShowSkillRedTip() {
    return IsScriptTrue(Ask("GuildActivityManager", "isShowSkillRedTip"));
}

// One entry: the window in a list of its own, and the title.
void GetrewardUIManager::addPanelId(int panelId, const std::string& title) {
    // Sent as a single argument: id 12 with the title "Gift" becomes {{12}, "Gift"}. deletePanelId
    // builds the same shape, so a change to it concerns both.
    Ask("GetrewardUIManager", "addPanelId", std::vector<Value>{std::vector<Value>{panelId}, title});
}

void GetrewardUIManager::deletePanelId(int panelId, const std::string& title) {
    Ask("GetrewardUIManager", "deletePanelId", std::vector<Value>{std::vector<Value>{panelId}, title});
}

bool AllowsDeveloperCommands() {
    // The file is read anew on each call. Without it the settings are made from an empty text, and
    // the fallback of 0 below means no.
    std::optional<MobileUtil::Bytes> text = MobileUtil::ReadFile(FindPackaged(BuildConfiguration::fileName));
    BuildConfiguration settings(text ? std::string(text->begin(), text->end()) : std::string());
    return settings.Number("DEVELOPER_COMMANDS", 0) != 0;
}

void ChatFunc::CheckChatFunc(const std::string& link) {
    Ask("ChatFunc", "CheckChatFunc", link);
}

bool ChatFunc::CheckGMFunc(const std::string& line) {
    // The order matters: when the build doesn't allow such commands, && stops before the line
    // reaches the script.
    return AllowsDeveloperCommands() && IsScriptTrue(Ask("ChatFunc", "CheckGMFunc", line));
}

// --- Divine weapons ---

std::vector<NewDictionary> ShenBingUIManager::info() {
    std::vector<NewDictionary> weapons;
    Table manager = FindTable("ShenBingUIManager");
    // "info" is read as a field of the table, not called, which is why Ask isn't used.
    Value all = manager ? manager->Get("info", TypeOf<Value>()) : Value();
    if (!all.Is<Table>())
        return weapons;
    for (const Value& key : all.As<Table>()->Keys()) {
        Value weapon = all.As<Table>()->Get(key, TypeOf<Value>());
        if (!weapon.Is<Table>())
            continue;
        // The comma adds one dictionary before the loop over the names starts, and back() then
        // means that one. A weapon with an empty table therefore still gets an empty entry.
        for (const Value& name : (weapons.emplace_back(), weapon.As<Table>()->Keys()))
            weapons.back().Add(name, weapon.As<Table>()->Get(name, TypeOf<Value>()));
    }
    return weapons;
}

std::optional<std::map<uint8_t, float>> ShenBingUIManager::GetPowerAddValue() {
    Value powers = Ask("ShenBingUIManager", "GetPowerAddValue");
    if (!powers.Is<Table>())
        return std::nullopt;
    std::map<uint8_t, float> values;
    for (const Value& key : powers.As<Table>()->Keys()) {
        // The key goes through its text, so a key held as the text "5" gives attribute 5. One that
        // makes no uint8_t is skipped, while a power that can't be read counts as 0.
        std::optional<uint8_t> attribute = Value(key.ToText()).To<uint8_t>();
        if (attribute)
            values[*attribute] = Converted<float>(powers.As<Table>()->Get(key, TypeOf<Value>()).ToText());
    }
    return values;
}

// --- Others ---

TextureWidget* BlurBgUI::getUITexture() {
    Value widget = Ask("BlurBgUI", "getUITexture");
    // A widget of another kind gives null, so callers have to check; getMask does the same.
    return widget.Is<TextureWidget*>() ? widget.As<TextureWidget*>() : nullptr;
}

Sprite* BlurBgUI::getMask() {
    Value widget = Ask("BlurBgUI", "getMask");
    return widget.Is<Sprite*>() ? widget.As<Sprite*>() : nullptr;
}

void LuaIconTipManager::Init() {
    AskMethod("LuaIconTipManager", "Init");
}

} // namespace client::lua
