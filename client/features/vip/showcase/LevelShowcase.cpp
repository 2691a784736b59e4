/*
 * Shows what a VIP level is advertised with, either a picture that swings up and down or a 3D
 * figure that a drag turns, and passes its title on to ShowTitleAttack. Show reads the level's
 * row, ShowVipTheme hides what was there and picks the kind. Figures load through m_avatar and
 * come into m_texture by way of OnAvatarLoaded, with m_isLoading telling that one is still on its
 * way. A weapon has its own model, render target and texture, and comes only through AttachWeapon.
 */
#include "client/features/vip/showcase/LevelShowcase.h"

#include "client/features/vip/showcase/TitlePower.h"
#include "client/features/vip/VipParts.h"
#include "client/features/vip/VipShowcase.h"
#include "client/toolbox/CoroutineManager.h"
#include "client/ui/Parts.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/widgets/motion/Tweens.h"
#include "engine/widgets/TouchListener.h"
#include "tables/XCfgVip.h"

namespace client {

namespace {

const Answers g_newVipShowcase(ask::newVipShowcase, [](SceneObject& levels) -> std::unique_ptr<VipShowcase> {
    return std::make_unique<LevelShowcase>(levels);
});

} // namespace

LevelShowcase::LevelShowcase(SceneObject& levels) {
    FillFromChildren(*this, levels);
    // Drags are taken on the figure's texture, so without it there is nothing to listen to.
    if (!m_texture)
        return;
    auto& touches = TouchListener::Of(m_texture->Owner());
    touches.onNudge.Add({this, &LevelShowcase::OnDragClickPanel}); // the first pixels of a drag count, too
    touches.onDrag.Add({this, &LevelShowcase::OnDragClickPanel});
}

LevelShowcase::~LevelShowcase() {
    m_scaling.Stop();
    ClearModel();
    if (m_weaponModel)
        m_weaponModel->DestroyObject(true);
}

void LevelShowcase::Show(const XCfgVip& level) {
    ShowVipTheme(level.showType(), std::string(level.showId()), GetShowParamsArray(level.param()),
                 std::string(level.showtextSprite()));
    ShowTitleAttack(vipTitleAttackLabel.Get(), level.titleId());
}

void LevelShowcase::ShowVipTheme(int showType, const std::string& showId, const Params& params,
                                 const std::string& words) {
    SetShown(picSprite, false);
    SetShown(m_texture, false);
    SetShown(textSprite, false);
    // A scaling that still waits for the end of the frame would put the old level's scale on the
    // new picture.
    m_scaling.Stop();
    if (showType == Figure) {
        ShowModel(showId, params);
        SetShown(m_texture, true);
        return;
    }
    // A figure that has finished loading is kept behind the hidden texture, so that the same one
    // need not load again.
    if (m_isLoading) // it would come into the picture of this level
        ClearModel();
    if (showType == Picture)
        SetPicSprite(showId, params, words);
}

LevelShowcase::Params LevelShowcase::GetShowParamsArray(std::string_view text) {
    Params params{};
    std::vector<std::string_view> numbers = SplitAt(text, "|");
    // With fewer parts than params holds, all of them stay 0; surplus parts are ignored. A part
    // that is no number becomes 0.
    for (size_t i = 0; i < params.size() && numbers.size() >= params.size(); ++i)
        params[i] = ParseNumber<float>(numbers[i]).value_or(0);
    return params;
}

// --- Pictures ---

void LevelShowcase::SetPicSprite(const std::string& picture, const Params& params, const std::string& words) {
    if (textSprite) {
        textSprite->SetPictureName(words);
        textSprite->TakeOwnSize();
        SetShown(textSprite, true);
    }
    if (!picSprite)
        return;
    picSprite->SetPictureName(picture);
    picSprite->TakeOwnSize();
    SetShown(picSprite, true);
    // For a picture the first number is the scale and the next two are the place: "0.8|10|20" puts
    // it at (10, 20) with scale 0.8.
    picSprite->Owner().SetLocalPosition({params[1], params[2], 0});
    // The swing is laid around the position set just above, so it has to follow it.
    SetPicTweenPosParams();
    picSprite->Owner().SetLocalScale(Vector3(params[0]));
    m_scaling = CoroutineManager::StartCoroutine(SetScale(params[0]));
}

void LevelShowcase::SetPicTweenPosParams() {
    constexpr float reach = 3;
    auto* tween = picSprite->GetComponent<PositionTween>();
    if (!tween)
        return;
    const Vector3& middle = picSprite->Owner().LocalPosition();
    // Around a height of 20 the picture moves between 23 and 17.
    tween->from = middle + Vector3(0, reach, 0);
    tween->to = middle - Vector3(0, reach, 0);
    tween->PlayForward();
}

// What else begins with the picture, such as a tween of the layout, may have changed it in the same frame.
Routine LevelShowcase::SetScale(float scale) {
    co_await EndOfFrame();
    // The picture is checked again, as it may be gone after the wait.
    if (picSprite)
        picSprite->Owner().SetLocalScale(Vector3(scale));
}

// --- Figures ---

void LevelShowcase::ShowModel(const std::string& showId, const Params& params) {
    uint32_t id = ParseNumber<uint32_t>(showId).value_or(0);
    if (id != 0)
        UpdateUIModel(id, params);
    else if (m_isLoading)
        ClearModel();
}

void LevelShowcase::UpdateUIModel(uint32_t modelId, const Params& params) {
    const Vector3 place{0, 0, 10}, facingUs{0, 180, 0};
    if (!m_avatar)
        m_avatar = std::make_shared<X3dAvatar>(EBehaviourType::e_BehaviourType_Base, nullptr);
    // The same figure stays as it stands, with its camera and the direction that the player turned
    // it to.
    if (m_avatar->Master() && m_avatar->Master()->ID() == modelId)
        return;
    if (m_avatar->Master())
        m_avatar->HandleEvent(EAvatarEvent::evtDestroy);
    if (!m_rtt)
        m_rtt = std::make_unique<X3dModelRTT>();
    // For a figure the numbers set the camera instead: first its size, then its place across and
    // up.
    m_rtt->CameraSize = params[0];
    m_rtt->RTT_Camera()->Owner().SetLocalPosition({params[1], params[2], 0});
    m_rtt->SetPosition(place);
    m_rtt->SetDirection(facingUs);
    // Set before the event goes out, because OnAvatarLoaded can run within that call and clears
    // it; set afterwards, it would stay true.
    m_isLoading = true; // what is in memory stands at once
    m_avatar->mainModelLoaded = {this, &LevelShowcase::OnAvatarLoaded};
    m_avatar->HandleEvent(EAvatarEvent::evtModelID, modelId);
}

void LevelShowcase::OnAvatarLoaded(X3dAvatar*) {
    m_isLoading = false;
    // Uses m_rtt without a check, so the render target has to exist before a model is asked for,
    // as UpdateUIModel sees to.
    m_rtt->ShowModel(m_avatar->Master(), m_texture.Get(), false);
    if (m_texture)
        m_texture->TakeOwnSize();
}

void LevelShowcase::ClearModel() {
    // The avatar lets go of its model before the render target that shows it is dropped. The
    // avatar object stays for the next figure.
    if (m_avatar)
        m_avatar->HandleEvent(EAvatarEvent::evtDestroy);
    m_rtt = nullptr;
    m_isLoading = false;
}

void LevelShowcase::OnDragClickPanel(SceneObject*, Vector2 way) {
    constexpr float degreesForPixel = -0.75f;
    X3dModel* body = m_avatar ? m_avatar->Master() : nullptr;
    // Only the sideways part of the drag counts: 40 pixels to the right turn the figure by -30
    // degrees.
    if (body && body->SelfObject)
        body->SetDirection(body->Direction() + Vector3(0, degreesForPixel * way.x, 0));
}

// --- A weapon of its own ---

void LevelShowcase::AttachWeapon(uint32_t modelId) {
    // Only one weapon is held at a time, so the one before is destroyed first.
    if (m_weaponModel)
        m_weaponModel->DestroyObject(true);
    m_weaponModel =
        new X3dItemModel("Weaponmodel" + std::to_string(modelId), modelId, {this, &LevelShowcase::OnWeaponLoadDone}, 0);
}

void LevelShowcase::OnWeaponLoadDone(X3dAsset* asset) {
    const Vector3 place{0.3f, -0.6f, 2};
    // An asset of another kind gives nullptr here, and nothing is shown.
    m_weaponModel = dynamic_cast<X3dItemModel*>(asset);
    if (!m_weaponModel)
        return;
    // The render target is made with the first weapon and serves the later ones too.
    if (!m_weaponRTT)
        m_weaponRTT = std::make_unique<X3dModelRTT>(true);
    m_weaponRTT->CameraSize = 1.5f;
    m_weaponRTT->SetDirection(m_weaponModel->ModelDirection());
    m_weaponRTT->SetPosition(place);
    m_weaponRTT->ShowModel(m_weaponModel.Get(), m_weaponMT.Get(), false);
    m_weaponRTT->RTT_Camera()->orthographic = false;
}

DESCRIBE(LevelShowcase) {
    CHILD(picSprite).At("arrowPanel/pic").Optional();
    CHILD(textSprite).At("arrowPanel/pic/textSprite").Optional();
    CHILD(m_texture).At("ModelPanel/Model").Optional();
    CHILD(m_weaponMT).At("ModelPanel/Weapon").Optional();
    CHILD(vipTitleAttackLabel).At("viptitleDesp/titleAttackLabel").Optional();
    METHOD(AttachWeapon);
}

} // namespace client
