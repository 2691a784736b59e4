// The clips of a model, its colours and the special ways to draw it.
#include <algorithm>
#include <cmath>

#include "client/presentation/assets/X3dModel.h"
#include "client/resources/start/AppLoader.h"
#include "engine/graphics/materials/FigureShaders.h"
#include "engine/graphics/meshes/MeshRenderer.h"

namespace client {

namespace {

// Copies of what the boot has loaded, which others may change.
struct SharedMaterials {
    Owned<Material> xRayMainPlayer, xRayOtherPlayer, xRayEnemy, select;
    Owned<Material> additiveScroll, noAlphaGray, shenQiNormal, shenQiEffGray, shenQiEffNormal, avatarNormal;
};
SharedMaterials g_materials;

// Null in gives null out, so the callers have only the result to test.
Owned<Material> CopyOf(const Material* material) {
    return material ? Material::Copy(*material) : nullptr;
}

// One body for all the slots: the template argument says which member of g_materials is filled. A
// null material leaves the copy that is already there in place, unlike InitXRayMaterial, which
// then empties its three.
template <Owned<Material> SharedMaterials::*place>
void Keep(Material* material) {
    if (Owned<Material> copy = CopyOf(material))
        g_materials.*place = std::move(copy);
}

const HearsMaterial g_heard[] = {
    {4002, X3dModel::InitXRayMaterial},           {4004, X3dModel::InitSelectMaterial},
    {4006, X3dModel::InitAdditiveScrollMaterial}, {4007, X3dModel::InitNoAlphaGrayMat},
    {4008, X3dModel::InitShenQiNormalMat},        {4009, X3dModel::InitShenQiEffGrayMat},
    {4010, X3dModel::InitShenQiEffNormalMat},     {4012, X3dModel::InitAvatarNormalMat},
};

// Each call makes a copy of its own, so one source can give several colours without one
// overwriting the other.
Owned<Material> MakeXRayMaterialName(const Material* material, const Color& color) {
    Owned<Material> copy = CopyOf(material);
    if (copy) {
        copy->SetMainColor(color);
        copy->SetNumber("_Modul", 0.15f);
    }
    return copy;
}

// A clip that was made a loop plays as before again.
void EndLoop(X3dModel& model) {
    ClipState* state = model.GetAnimation() ? model.GetAnimation()->State(model.CurAnimNameStr) : nullptr;
    if (state)
        state->wrap = model.LastCurWrapMode;
    // Forgotten, so that a later call does not put the wrap mode of this clip back a second time.
    model.CurAnimNameStr.clear();
}

} // namespace

void X3dModel::InitXRayMaterial(Material* material) {
    g_materials.xRayMainPlayer = MakeXRayMaterialName(material, {0.15f, 0.4f, 0.6f, 1});
    g_materials.xRayOtherPlayer = MakeXRayMaterialName(material, {0.5f, 0.6f, 0.6f, 1});
    g_materials.xRayEnemy = MakeXRayMaterialName(material, {1, 0.4f, 0.6f, 1});
    // The loading screen still stands.
    PrepareFigureShaders({Material::Make("Lit/Texture").get(), g_materials.xRayMainPlayer.get()});
}

void X3dModel::InitSelectMaterial(Material* material) {
    Keep<&SharedMaterials::select>(material);
    PrepareFigureShaders({g_materials.select.get()});
}

void X3dModel::InitAdditiveScrollMaterial(Material* material) {
    Keep<&SharedMaterials::additiveScroll>(material);
}
void X3dModel::InitNoAlphaGrayMat(Material* material) {
    Keep<&SharedMaterials::noAlphaGray>(material);
}
void X3dModel::InitShenQiNormalMat(Material* material) {
    Keep<&SharedMaterials::shenQiNormal>(material);
}
void X3dModel::InitShenQiEffGrayMat(Material* material) {
    Keep<&SharedMaterials::shenQiEffGray>(material);
}
void X3dModel::InitShenQiEffNormalMat(Material* material) {
    Keep<&SharedMaterials::shenQiEffNormal>(material);
}
void X3dModel::InitAvatarNormalMat(Material* material) {
    Keep<&SharedMaterials::avatarNormal>(material);
}

// The pointer is only lent: g_materials owns the copy, and the next material that comes replaces
// it. Ask again rather than keep it, and expect null as long as none has come. The same holds for
// the getters below.
Material* X3dModel::GetAdditiveScrollMaterial() {
    return g_materials.additiveScroll.get();
}
Material* X3dModel::GetNoAlphaGrayMat() {
    return g_materials.noAlphaGray.get();
}
Material* X3dModel::GetShenQiNormalMat() {
    return g_materials.shenQiNormal.get();
}
Material* X3dModel::GetShenQiEffGrayMat() {
    return g_materials.shenQiEffGray.get();
}
Material* X3dModel::GetShenQiEffNormalMat() {
    return g_materials.shenQiEffNormal.get();
}
Material* X3dModel::GetAvatarNormalMat() {
    return g_materials.avatarNormal.get();
}

// --- Clips ---

void X3dModel::PlayAnimation(EAnimName name, float fSpeed, bool bIsPush) {
    // The manager must see the old CurAnimName and LastAnimName to choose the fade, so both change
    // only after this call.
    XAnimationManager::SP().PlayAnimation(m_animation.Get(), CurAnimName, name, fSpeed, bIsPush, LastAnimName);
    // A number out of range must not become the current clip. A number in range is recorded even
    // if the model has no such clip; the manager makes up for that with LastAnimName.
    if (!XAnimationManager::IsClip(name))
        return;
    CurAnimSpeed = fSpeed;
    LastAnimName = CurAnimName;
    CurAnimName = name;
}

void X3dModel::StopAnimation() {
    XAnimationManager::SP().StopAnimation(m_animation.Get(), CurAnimName);
}

// Falls back to the current clip if the model lacks the one asked for. The time and length methods
// build on this, so they may read the current clip, and SetAnimaTime may move it.
ClipState* X3dModel::StateOf(EAnimName eName) const {
    if (!m_animation)
        return nullptr;
    const XAnimationManager& manager = XAnimationManager::SP();
    ClipState* state = m_animation->State(manager.AnimationName(eName));
    return state ? state : m_animation->State(manager.AnimationName(CurAnimName));
}

float X3dModel::GetAnimaTime(EAnimName eName) const {
    const ClipState* state = StateOf(eName);
    return state ? state->Time() : 0;
}

void X3dModel::SetAnimaTime(EAnimName eName, float fTime) {
    if (ClipState* state = StateOf(eName))
        state->SetTime(fTime);
}

float X3dModel::AnimLength(EAnimName eName) const {
    const ClipState* state = StateOf(eName);
    return state ? state->Length() : 0;
}

// No fallback here, unlike StateOf: a clip the model lacks gives null and not the current one.
Clip* X3dModel::GetAnimClip(EAnimName eName) const {
    const ClipState* state = m_animation ? m_animation->State(XAnimationManager::SP().AnimationName(eName)) : nullptr;
    return state ? state->GetClip() : nullptr;
}

// Goes by name and leaves CurAnimName and LastAnimName as they were.
void X3dModel::LuaPlayAnimation(const std::string& animName, float fSpeed) {
    XAnimationManager::SP().PlayAnimation(m_animation.Get(), animName, fSpeed);
}

void X3dModel::PlayLoopAnimation(const std::string& animName, float fSpeed) {
    ClipState* state = m_animation ? m_animation->State(animName) : nullptr;
    if (!state)
        return;
    // Only after the clip is found, so a wrong name does not disturb a running loop. It must come
    // before the wrap mode is saved below: LastCurWrapMode holds one value, and a second loop
    // would overwrite that of the first, which would then loop for good.
    EndLoop(*this);
    // A clip that loops by itself is not noted, as there is nothing to put back later.
    if (state->wrap != WrapMode::Loop) {
        LastCurWrapMode = std::exchange(state->wrap, WrapMode::Loop);
        CurAnimNameStr = animName;
    }
    // Taken as it is: a speed of 0 holds the clip still here, while the manager would take it for
    // 1.
    state->speed = fSpeed;
    m_animation->Play(animName);
}

void X3dModel::StopLoopAnimation() {
    EndLoop(*this);
    LuaPlayAnimation(std::string(XAnimationManager::SP().AnimationName(EAnimName::Idle)), CurAnimSpeed);
    // LuaPlayAnimation does not record what it plays, so both names are set by hand. Otherwise the
    // next fade would be chosen for the clip before the loop.
    CurAnimName = LastAnimName = EAnimName::Idle;
}

void X3dModel::DelayPlayAnim(float, EAnimName eName, float speed, bool isPush) {
    // Waits in the behaviour until InvokeAnim runs it. There is one place only, so a second call
    // before that replaces the first.
    if (m_behaviour)
        m_behaviour->delayAnim = {this, [=, this] { PlayAnimation(eName, speed, isPush); }};
}

// --- Its look ---

// Only bodies and what they wear have a capsule; other things keep their look.
void X3dModel::CaptureLook() {
    // Emptied even if nothing follows. Without a capsule the list stays empty, and by that
    // ChangeLook and SetMaterial know to do nothing.
    m_renderList.clear();
    if (!m_charCtrl)
        return;
    // What the renderers wear now counts as their loaded look, to which SetMaterial returns. So
    // this must run before a special look is put on.
    for (JointedMeshRenderer* renderer : m_realModel->GetComponentsBelow<JointedMeshRenderer>(true))
        m_renderList.push_back({renderer, renderer->Materials()});
}

std::vector<Ref<Renderer>> X3dModel::RenderList() const {
    std::vector<Ref<Renderer>> renderers;
    for (const Look& look : m_renderList)
        renderers.push_back(look.renderer);
    return renderers;
}

void X3dModel::ChangeLook(const std::function<void(JointedMeshRenderer&)>& change) {
    // An empty list ends it for the child models too.
    if (m_renderList.empty())
        return;
    for (const Look& look : m_renderList) {
        // SetMaterial may have added plain mesh renderers to the list; the cast passes over them.
        if (auto* renderer = dynamic_cast<JointedMeshRenderer*>(look.renderer.Get()))
            change(*renderer);
    }
    // Goes through a copy, so the walk holds even if m_modelList changes during it.
    for (const ChildModel& link : std::vector<ChildModel>(m_modelList)) {
        if (IsHeld(link))
            link.tgtModel->ChangeLook(change);
    }
}

void X3dModel::ChangeMatColor(const Color& color) {
    // White stands for no tint at all, so the colour is taken off instead of set.
    if (color == Color(1, 1, 1, 1))
        ChangeLook([](JointedMeshRenderer& renderer) { renderer.ResetColor(); });
    else
        ChangeLook([&](JointedMeshRenderer& renderer) { renderer.SetColor(color); });
}

void X3dModel::FadeOut(float alphaValue) {
    if (!std::isnan(alphaValue))
        ChangeLook([alphaValue](JointedMeshRenderer& renderer) { renderer.Fade(alphaValue); });
}

void X3dModel::HoverIn() {
    ChangeLook([this](JointedMeshRenderer& renderer) { renderer.SetColor(HoverColor); });
}

void X3dModel::HoverOut() {
    // Also takes off a colour that ChangeMatColor gave before.
    ChangeLook([](JointedMeshRenderer& renderer) { renderer.ResetColor(); });
}

void X3dModel::SetMaterial(EXRayMatType type) {
    // With an empty list the type is not recorded either, so the same call takes effect once the
    // look has been captured.
    if (type == m_xrayType || !m_realModel || m_renderList.empty())
        return;
    // After MainPlayer and then Select, LastMatType is MainPlayer and m_xrayType is Select.
    LastMatType = std::exchange(m_xrayType, type);
    // A hit is recorded but changes no materials; the figure goes on wearing what it had.
    if (type == EXRayMatType::EXRayMatType_Hit)
        return;
    if (type == EXRayMatType::EXRayMatType_MainPlayerWeapon) {
        for (MeshRenderer* renderer : m_realModel->GetComponentsBelow<MeshRenderer>(true)) {
            // CaptureLook takes jointed renderers only, so the others are added here. They stay in
            // the list, and without this test each further switch to this type would add them
            // again.
            bool isKnown = std::any_of(m_renderList.begin(), m_renderList.end(),
                                       [&](const Look& look) { return look.renderer == renderer; });
            if (!isKnown)
                m_renderList.push_back({renderer, renderer->Materials()});
        }
    }
    for (Look& look : m_renderList) {
        if (!look.renderer)
            continue;
        // Back to the loaded look first. A type without a branch below thus means the plain look,
        // and so does a special look that gives up early.
        look.renderer->SetMaterials(look.loaded);
        if (type == EXRayMatType::EXRayMatType_MainPlayer || type == EXRayMatType::EXRayMatType_MainPlayerWeapon)
            ShineThrough(look);
        else if (type == EXRayMatType::EXRayMatType_Select)
            Select(look);
    }
}

// One more material draws the whole figure once more where something hides it. It must come first: where the figure
// itself is in front it then covers that.
void X3dModel::ShineThrough(Look& look) {
    Material* behind = g_materials.xRayMainPlayer.get();
    // One particle material is enough to leave the whole renderer as it is.
    bool isParticle = std::any_of(look.loaded.begin(), look.loaded.end(), [](const Ref<Material>& material) {
        return material && material->ShaderName().find("Particles") != std::string_view::npos;
    });
    if (!behind || isParticle)
        return;
    // Built at the first use and kept in the look, so later switches only hand the list over.
    if (look.shining.empty()) {
        look.shining = look.renderer->OwnMaterials();
        for (const Ref<Material>& material : look.shining) {
            // Lower queues are drawn first. With the extra material at 2450, say, one at 2000
            // moves to 2451 and one at 3000 stays where it is.
            if (material && material->RenderQueue() < behind->RenderQueue())
                material->SetRenderQueue(behind->RenderQueue() + 1);
        }
        // Last in the list and yet drawn before those raised above, since the queue decides and
        // not the place.
        look.shining.push_back(behind);
    }
    look.renderer->SetMaterials(look.shining);
}

void X3dModel::Select(Look& look) {
    const Material* first = look.loaded.empty() ? nullptr : look.loaded.front().Get();
    if (!first || !g_materials.select)
        return;
    if (look.selected.empty()) {
        // The shared material is put on first so that OwnMaterials gives one belonging to this
        // renderer. The texture of the figure can then be set on that, and g_materials.select
        // stays without it.
        look.renderer->SetMaterials({g_materials.select.get()});
        look.selected = look.renderer->OwnMaterials();
        look.selected.front()->SetMainTexture(first->MainTexture());
    }
    look.renderer->SetMaterials(look.selected);
}

void X3dModel::ReSetSkeletonScale(float scale) {
    SceneObject* top = GetSkeleton(ESkeleton::eCapsuleTop);
    // Only ever enlarges, and only if all three axes are below the new scale. From scale 1 at
    // height 2, a call with 1.5 gives scale 1.5 and height 3. The same call again does nothing, as
    // 1.5 is not less than 1.5, so the position is not multiplied twice.
    if (!top || !glm::all(glm::lessThan(top->LocalScale(), Vector3(scale))))
        return;
    top->SetLocalScale(Vector3(scale));
    top->SetLocalPosition(top->LocalPosition() * scale);
}

} // namespace client
