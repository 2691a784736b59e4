// Every event with what it does and, by that, takes. A poster may leave out nothing but what is optional; numbers may
// be of any width, since those of scripts have none.
#include <array>
#include <tuple>

#include "client/core/Helper.h"
#include "client/presentation/avatar/X3dAvatar.h"

namespace client {

namespace {

// Lets Read tell a parameter that may be left out from one that must be there.
template <class T>
inline constexpr bool isOptional = false;
template <class T>
inline constexpr bool isOptional<std::optional<T>> = true;

// Booleans are turned away first, so that true never passes for the number 1.
bool IsNumber(const Value& value) {
    return !value.Is<bool>() && (value.Integer() || value.Is<float>() || value.Is<double>());
}

// None when the argument is missing or of another kind.
template <class T>
std::optional<T> Read(Arguments args, size_t index) {
    // An empty result means that the argument doesn't fit, and Apply then refuses the whole event.
    if constexpr (isOptional<T>) {
        // The outer optional is always filled here, so such a parameter never makes an event
        // unfit. A missing argument, or one of another kind, arrives as an empty inner optional.
        return index < args.size() ? std::optional<T>(Read<typename T::value_type>(args, index)) : T();
    } else {
        if (index >= args.size())
            return std::nullopt;
        const Value& value = args[index];
        // The exact type is taken as it is; the conversions below are tried only after it.
        if (value.Is<T>())
            return value.As<T>();
        // None stands for a null pointer or an empty string. Numbers and enums accept a number of
        // another width, while bool and the remaining types, such as vectors, must match exactly.
        if constexpr (std::is_pointer_v<T> || std::is_same_v<T, std::string>)
            return value.IsNone() ? std::optional<T>(T()) : std::nullopt;
        else if constexpr ((std::is_arithmetic_v<T> && !std::is_same_v<T, bool>) || std::is_enum_v<T>)
            return IsNumber(value) ? value.To<T>() : std::nullopt;
        else
            return std::nullopt;
    }
}

} // namespace

// Turns the parameter list of an operation into a reader of event arguments. Of finds the handler
// of an event; the handler reads each argument by the type the operation declares and calls it
// only if all of them fit. Changing the parameters of an operation in the table therefore changes
// what its event accepts.
struct X3dAvatar::EventTable {
    // False when the arguments don't fit.
    using Handler = bool (*)(X3dAvatar& avatar, Arguments args);

    // The last parameter carries no data; it is there so that the compiler can deduce the types P
    // from it.
    template <class Function, class... P>
    static bool Apply(Function function, Arguments args, std::type_identity<void(P...)>) {
        auto apply = [&]<size_t... i>(std::index_sequence<i...>) {
            // All arguments are read before the call, so an event that doesn't fit changes
            // nothing.
            std::tuple<std::optional<std::remove_cvref_t<P>>...> given{Read<std::remove_cvref_t<P>>(args, i)...};
            // Without parameters this is true, so such an operation accepts any event. Arguments
            // beyond the last parameter are not looked at.
            bool fits = (std::get<i>(given).has_value() && ...);
            if (fits)
                function(*std::get<i>(given)...);
            return fits;
        };
        return apply(std::index_sequence_for<P...>());
    }
    template <auto operation>
    using SignatureOf = std::type_identity<typename engine::detail::FunctionTraits<decltype(operation)>::Signature>;

    // An operation of the avatar.
    template <auto operation>
    static bool On(X3dAvatar& avatar, Arguments args) {
        // The values live in the tuple of Apply and are passed on as references to it, hence
        // auto&.
        return Apply([&](auto&... given) { (avatar.*operation)(given...); }, args, SignatureOf<operation>());
    }
    // One of the board over its head: lost when there is none.
    template <auto show>
    static bool Head(X3dAvatar& avatar, Arguments args) {
        // Arguments that fit count as handled even when there is no board, so that case brings no
        // warning.
        return Apply([&](auto&... given) { avatar.Tell<show>(given...); }, args, SignatureOf<show>());
    }
    // The same, with a value that is kept for a board that is made later.
    template <auto value, auto show>
    static bool Kept(X3dAvatar& avatar, Arguments args) {
        // Takes exactly one value, so Kept suits only board functions with a single parameter. The
        // value is read in the type of that parameter and then stored in the field.
        auto keep = [&](const auto& given) {
            avatar.m_head.*value = given;
            avatar.Tell<show>(given);
        };
        return Apply(keep, args, SignatureOf<show>());
    }
    template <auto value, HeadNameType row>
    static bool Title(X3dAvatar& avatar, Arguments args) {
        auto keep = [&](const std::string& given) {
            avatar.m_head.*value = given;
            avatar.Tell<&XObjectHead::SetTitle>(row, given);
        };
        // Written out by hand, because SetTitle also takes the row, which the table supplies and
        // the event doesn't carry.
        return Apply(keep, args, std::type_identity<void(std::string)>());
    }
    static bool Script(X3dAvatar& avatar, Arguments args) {
        // The arguments go on unread, so the check of types doesn't apply to scripts.
        avatar.CallScript(args);
        return true;
    }

    static Handler Of(EAvatarEvent event);
};

// None for events that concern others than the avatar.
X3dAvatar::EventTable::Handler X3dAvatar::EventTable::Of(EAvatarEvent event) {
    using enum EAvatarEvent;
    using Self = X3dAvatar;
    using Board = XObjectHead;
    using Values = HeadValues;
    // The order of the rows is free, since the event is the index in the table below; if an event
    // stood here twice, the later row would win. An overloaded operation needs a cast, as its bare
    // name doesn't say which one is meant.
    static constexpr std::pair<EAvatarEvent, Handler> rows[] = {
        {evtName, On<&Self::doName>},
        {evtShowName, Kept<&Values::showsName, &Board::ShowName>},
        {evtHeadBoardType, On<&Self::ChangeHeadBoard>},
        {evtModelID, On<&Self::ChangeModel>},
        {evtPosition, On<&Self::doPosition>},
        {evtDirection, On<&Self::doDirection>},
        {evtVisible, On<&Self::doVisible>},
        {evtDestroy, On<&Self::doDestroy>},
        {evtAttachGo, On<&Self::doAttachGo>},
        {evtAttachEffect, On<&Self::doAttachEffect>},
        {evtScale, On<&Self::doScale>},
        {evtHudVisible, On<&Self::doHudVisible>},
        {evtMatColor, On<&Self::doMatColor>},
        {evtNameHeight, Kept<&Values::nameHeight, &Board::SetNameHeight>},
        {evtHp, On<&Self::doHp>},
        {evtMaxHp, On<&Self::doMaxHP>},
        {evtWeaponID, On<&Self::doWeaponID>},
        {evtSecondWeaponID, On<&Self::doSecondWeaponID>},
        {evtWingpeidai, On<&Self::doWingID>},
        {evtMagicEquipId, On<&Self::doMagicEquipId>},
        {evtAnimation, On<&Self::doAnimation>},
        {evtStopevtAnimation, On<&Self::doStopAnimation>},
        {evtShowBlood, Kept<&Values::showsBlood, &Board::ShowBlood>},
        {evtBloodColor, Kept<&Values::bloodColor, &Board::SetBloodColor>},
        {evtFlyString, On<static_cast<void (Self::*)(EFlyStringType, const std::string&)>(&Self::doFlyString)>},
        {evtFlyStringHalf, On<&Self::doFlyStringHalf>},
        {evtNickName, Kept<&Values::nickName, &Board::SetNickName>},
        {evtMonsterTalk, Head<&Board::SetTalk>},
        {evtMonsterSpeaking, Head<&Board::SetSpeaking>},
        {evtMonsterWeaponEffect, On<&Self::doWeaponEffect>},
        {evtShadow, On<&Self::doShadow>},
        {evtCriticalBit, On<&Self::doCriticalBit>},
        {evtWeisheDamage, On<&Self::doWeisheDamage>},
        {evtBuffEffect, On<&Self::doBuffer>},
        {evtDelBuffEffect, On<&Self::delBuff>},
        {evtDropHpHeight, On<&Self::doDropHpHeight>},
        {evtCriticalBit2, On<&Self::doCriticalBit2>},
        {evtMoveSpeed, On<&Self::doMoveSpeed>},
        {evtLevelLoaded, On<&Self::doLevelLoaded>},
        {evtMountIndex, On<&Self::doMountIndex>},
        {evtTeamFlag, Head<&Board::SetTeamFlag>},
        {evtGuildFlag, Title<&Values::guild, HeadNameType::enGuild>},
        {evtVipFlag, Kept<&Values::vipLevel, &Board::SetVipFlag>},
        {evtAchieveName, Title<&Values::achievement, HeadNameType::enAchieve>},
        {evtTitleName, Title<&Values::title, HeadNameType::enTitle>},
        {evtTouxianName, Kept<&Values::rank, &Board::SetTouxianName>},
        {evtFlyMonString, On<static_cast<void (Self::*)(const std::string&)>(&Self::doFlyString)>},
        {evtUpdateLevel, On<&Self::doUpdateLevel>},
        {evtWeaponEffect, On<&Self::doWeaponEffect>},
        {evtEntityAppear, On<&Self::doEntityAppear>},
        {evtNameColor, Kept<&Values::nameColor, &Board::SetColor>},
        {evtDizuo, On<&Self::doDizuo>},
        {evtDodge, Head<&Board::FlyDodge>},
        {evtDigTreasure, Head<&Board::SetAutoName_DigTreasure>},
        {evtDigState, On<&Self::doSetDigState>},
        {evtDigFlames, On<&Self::doSetDigFlame>},
        {evtPkEffect, On<&Self::doPkEffect>},
        {evtQuestEffect, On<&Self::doQuestEffect>},
        {evtQuestState, On<&Self::doQuestState>},
        {evtCircleUp, On<&Self::doCircleEffect>},
        {evtDazzleLightpeidai, On<&Self::doDazzleLight>},
        {evtNpcFuncHead, On<&Self::doNpcFuncPic>},
        {evtSelect, On<&Self::doSelect>},
        {evtSetHeadVisiable, Head<&Board::SetVisible>},
        {evtNpcVoice, On<&Self::doNpcVoice>},
        {evtFadeOut, On<&Self::doFadeOut>},
        {evtFowardEffect, On<&Self::doFowardEffect>},
        {evtFowardPosEffect, On<&Self::doFowardEffectToPosition>},
        {evtRangeIndicator, On<&Self::doRangeIndicator>},
        {evtMountTitle, Kept<&Values::mountTitle, &Board::SetMountTitle>},
        {evtLuaFunction, Script},
        {evtOfflineHead, Kept<&Values::isOffLine, &Board::ShowOffLineHead>},
        {evtHideMagicObject, On<&Self::HideMagicObjectOrShow>},
        {evtChangeXueTiaoColor, Kept<&Values::isRed, &Board::ChangeXueTiaoColor>},
    };
    // Filled at compile time; events without a row stay null. The size follows from
    // evtChangeXueTiaoColor, so no row may have a higher value: it would fall outside the array
    // and the build would fail. When a higher event gets a row, the size has to follow it.
    static constexpr auto handlers = [] {
        std::array<Handler, static_cast<size_t>(evtChangeXueTiaoColor) + 1> table{};
        for (const auto& [event, handler] : rows)
            table[static_cast<size_t>(event)] = handler;
        return table;
    }();
    // The bound is needed because an event may lie past the last row. A negative value becomes a
    // huge index and gives null as well.
    auto index = static_cast<size_t>(event);
    return index < handlers.size() ? handlers[index] : nullptr;
}

void X3dAvatar::HandleEvent(EAvatarEvent evt, Arguments args) {
    // Lasts until the method returns, so the warning below and the rest of a handler don't run on
    // an avatar that was deleted halfway.
    std::shared_ptr<X3dAvatar> kept = weak_from_this().lock(); // those whom it tells may let go of it
    EventTable::Handler handler = EventTable::Of(evt);
    // An event without a handler passes in silence; only arguments that don't fit are reported.
    if (handler && !handler(*this, args))
        Helper::LogWarningFormat("{0} was sent with {1} arguments that it can't take", Value(evt).ToText(),
                                 args.size());
}

} // namespace client
