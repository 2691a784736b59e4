// What scripts read, write and call of the client. They are written to these names, and come with the game's resources.
#include "client/features/guild/GuildManager.h"
#include "engine/scripts/ScriptRuntime.h"
#include "tests/play/Play.h"

namespace client {

namespace {

class Scripts : public Play {};

TEST_F(Scripts, FindWhatTheyAreWrittenTo) {
    Enter("ada");
    Run("drop 40001 60");
    Run("spawn 103 1");
    ScriptRuntime& scripts = *ScriptRuntime::Current();
    scripts.Run("world = XLogicWorld.Sp() me = world.MainPlayer place = world.SceneManager "
                "entities = world.ObjectManager app = LogicApp.SP() "
                "function Monster() return entities:GetNearestMonster(90) end "
                "function Drop() return entities:GetNearestDropItem(90, function() return true end) end");
    WayIn::Await("both", [&] { return scripts.Run("return Monster() ~= nil and Drop() ~= nil").To<bool>() == true; });

    const std::vector<GuildManager::Guild> guilds = {{.rank = 2, .guildName = "Riverguard"}};
    GuildManager::SP().GetGuildListResp({.guildInfo = guilds});

    constexpr std::pair<const char*, const char*> cases[] = {
        // The sign-in
        {"return world.LoginProc.AccountName", "ada"},
        {"return world.LoginProc.ActorID > 0", "True"},
        {"return #LogicApp.ServerList > 0", "True"},
        {"return world.NetManager:IsConnect()", "True"},
        {"return app.UserDefine.MainCameraRotateSpeed", "500"},
        {"return AppLoader.dicLuas.main ~= nil", "True"},
        {"app:StartRoutine(AppLoader.RefreshServerList(true, 'ada', function(isShown) refreshed = isShown end))", ""},
        {"world.LoginProc:ChangeNightPush(true)", ""},
        {"return GuildManager.Instance == GuildManager.Sp()", "True"},
        {"local guilds = GuildManager.Instance:GetGulidList() "
         "return guilds.Count .. guilds[2].guildName .. guilds.Values[0].rank",
         "1Riverguard2"},
        {"return #world.LoginProc:ActorArray() .. tostring(world.LoginProc.Reconnecting)",
         "0false"}, // his character is new
        {"return XLogicWorld.LoginSceneID + XLogicWorld.CharsSceneID", "2001"},
        // Whoever and whatever is there
        {"return Drop().DropItemCfg.Index", "40001"},
        {"return entities:AppearTransPoint(XTransPointAppearInfo(7)).LoadDone", "False"},
        {"return Monster():IsBoss()", "False"},
        {"Monster():ShowCreatureInfo(me.Position)", ""},
        {"return me.IsBeatBack or me.IsBeatFly or me.IsDeathDisplaying", "False"},
        {"me.ArmourItemID, me.FashionId = 5, 6 return me.ArmourItemID + me.FashionId", "11"},
        {"return me:CanSellItem(0, 0)", "False"},
        {"return me.MainCameraPos.name", "CameraBind"},
        {"me:Trigger(EAvatarEvent.evtScale, { 2 })", ""},
        {"me:StartJump() return me:IsMoving()", "True"},
        {"return me:NavigateKill(Monster().ID, Monster().Position, function() hasArrived = true end, false)", "True"},
        // The place
        {"return place.CurrSceneName ~= ''", "True"},
        {"return place:CheckObjectIsInitOver()", "True"},
        {"return place.Map.MapObjects.m_bInit and place.Map.MapWidth == place.TerrainData.TerrainSize.x", "True"},
        {"place:AddCollideBoxData(0, 0, 9, 0, 9, 9, 0, 9) return place:IsDynamicWalk(5, 5)", "False"},
        {"place:DelCollideBoxData(0, 0, 9, 0, 9, 9, 0, 9) return place:IsDynamicWalk(5, 5)", "True"},
        {"return place:FindPath(me.Position, me.Position) == nil", "True"},
        {"return me.m_PathLocation.bFindPathing or me.m_PathLocation.isAcrossPath", "False"},
        // Fights
        {"return SkillManager.SP.SkillInit", "True"},
        {"return #XSkillSpellManager.Sp():InitSkillSlot(me.SkillList, 1) == #me.SkillList", "True"},
        {"return app:StartRoutine(XSkillSpellManager.Sp():CheckSkillCount()) ~= nil", "True"},
        {"return XSkillSpellManager.UseSkill(function() end) ~= nil", "True"},
        {"me.BuffOper:AddBuff(402, 60, 1) local buffs = me.BuffOper.m_ExistBuff "
         "return buffs.Count .. buffs.Keys[0] .. buffs.Values[0].BuffId .. tostring(buffs:ContainsKey(401))",
         "1402402false"},
        {"app:StartRoutine(XSkillSpellManager.Sp():DelayMoveToNeighbourCell(function() end))", ""},
        {"app:StartRoutine(XAutoFightManager.Sp():AutoFightStopUntilPickUp(0))", ""},
        {"me.BuffOper:AddBuff(401, 60, 1) return me.BuffOper.m_ExistBuff[401].CfgBuff.Name", "Battle cry"},
        // Windows
        {"local dots = XIconTipManager.Sp().ICON_TIP "
         "return dots:ContainsKey(dots.Keys[0]) and dots:getItem(tagIconTip.enRole).tag == tagIconTip.enRole",
         "True"},
        {"return XItemTip.GetAttrValue(Rows('XCfgAttrID'):LuaGetConfig(9), 120)", "120"},
        {"XMainUIManager.Sp():ReSetData(Rows('XCfgPanelState'):LuaGetConfig(2)) "
         "return XMainUIManager.Sp().m_btnNameArray[0]",
         "Sentence"},
        {"AvatarLogic = { new = function() logic = { HandleEvent = function() end } return logic end } "
         "me.MagicEquipId = 61011 me:Trigger(EAvatarEvent.evtLuaFunction, {}) return logic.m_magicObject.Visible",
         "True"},
        {"local limits = XShopSystemManager.Sp().LimitData limits:Add(ItemBuyLimitData(7, 3)) limits[0].count = 2 "
         "return limits[0].count",
         "2"},
        // Tools
        {"return GlobalData.m_OpenDay == GlobalData.OpenDay and GlobalData.addequipmagic == nil", "True"},
        {"return #XUtil.String2List('3,4') .. tostring(XComponentUtil.EnsureComponent(nil, Component))", "2nil"},
        {"return TimeUtils.TicksPerMs .. ' ' .. TimeUtils.daymin .. ' ' .. TimeUtils.hourmin", "10000 1440 60"},
        {"return TimeUtil.serverTicket >= 0 and TimeUtil.clientTicket >= 0", "True"},
        {"local words = NewDictionary(NewCompare.INT) words:Add(5, 'e') words:Add(2, 'b') words:Remove(5) "
         "words.Keys:Add(9) words:Add(3, 'c') return words:Item(3) .. words.Count .. tostring(words:Item(9))",
         "c3nil"},
        {"ZlibUtil.init() return #ZlibUtil.decompress(ZlibUtil.compress({ 1, 2, 3 }))", "3"},
        {"local mount = MountInfo(7) mount.m_fightPower = 2.5 return mount.fightPower", "2.5"},
        // Records
        {"world.ChatManager:AddContent(ChatType.ciChannelGuild, 'bob', 'hi', 0, 0) "
         "local channels = world.ChatManager.ChatContents return channels[#channels - 1]:GetMsgByIndex(0).Content",
         "hi"},
        {"XNoticeManager.Sp():Notice(4, 'hi') return XNoticeManager.Sp().MsgList[0].Message", "hi"},
        {"return XSettingManager.Sp().m_itemInfoDic.Values[0].id > 0", "True"},
        {"ShenBingUIManager.info = { { [2] = 7 } } return XEquipManager.Sp():GetShenBingInfo()[0][2]", "7"},
        {"return XChallengeBossManager.Sp().BossDatasarray or GuildManager.Sp():GetPackData(0)", ""},
        {"local bosses = XChallengeBossManager.Sp() bosses.BossDatasarray = { bosses.MapBossDatasList[0] } "
         "bosses.BossDatasarray:Add(bosses.MapBossDatasList[1]) local count = #bosses.BossDatasarray "
         "bosses.BossDatasarray:Clear() return count .. tostring(bosses.BossDatasarray)",
         "2nil"},
        {"local groups = world.FuBenManager:GetFubenGroupDic() return #groups == #groups.Keys", "True"},
        {"local steps = XGuideManager.Sp() steps:TriggerGuide(steps:GetTriggerGuideList(1, 999))", ""}, // none waits
    };
    for (const auto& [code, answer] : cases)
        EXPECT_EQ(scripts.Run(code).ToText(), answer) << code;
    EXPECT_TRUE(Shows(EUIPanel::eCreatureUI));
    WayIn::Await("the list of servers", [&] { return scripts.Run("return refreshed").To<bool>() == true; });
}

// A record whose description has no name answers nil in every field, and the members of such an enumeration are nil.
void ExpectName(const TypeInfo& type, std::string_view user) {
    if (type.kind == ValueKind::Record && type.described)
        EXPECT_NE(type.described->Name(), "") << type.name << " of " << user;
    if (type.enumeration)
        EXPECT_NE(type.enumeration->Name(), "") << type.name << " of " << user;
    if (type.list)
        ExpectName(*type.list->element, user);
    if (type.map)
        ExpectName(*type.map->element, user);
}

TEST_F(Scripts, KnowEveryKindThatTheyGetAndGive) {
    for (const ClassInfo* info : ClassInfo::All()) {
        for (const FieldInfo& field : info->Fields())
            ExpectName(*field.type, info->Name());
        for (const MethodInfo& method : info->Methods()) {
            ExpectName(*method.result, info->Name());
            for (const TypeInfo* argument : method.arguments)
                ExpectName(*argument, info->Name());
        }
    }
}

TEST_F(Scripts, MayCopyAndTearOpenWindows) {
    Enter("ada");
    ScriptRuntime& scripts = *ScriptRuntime::Current();
    scripts.Run("function View(panel) return XUIManager.Sp():GetUIControl(panel).BaseLogicUI end");
    OpenWindow(EUIPanel::eVipUI);
    scripts.Run("XUtil.Instantiate(View(EUIPanel.eVipUI).object)");
    StepFor(0.1);
    Send(EEvent::UI_Destory, EUIPanel::eVipUI);

    auto announces = [] { return XUIManager::SP().IsShow(EUIPanel::eSkillOpenUI); };
    Run("level 5");
    WayIn::Await("a new skill", announces);
    scripts.Run("View(EUIPanel.eSkillOpenUI).m_bg = SceneObject.Make('bare')");
    WayIn::Await("the end of its announcement", [&] { return !announces(); });
}

} // namespace

} // namespace client
