// The part of XUtil that deals with scene objects, and what scripts see of the whole.
#include "client/toolbox/XUtil.h"
#include "engine/graphics/meshes/JointedMeshRenderer.h"
#include "engine/graphics/meshes/MeshRenderer.h"
#include "engine/graphics/meshes/ParticleSystem.h"
#include "engine/graphics/meshes/TrailRenderer.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

// Stands on an effect that was scaled to 0, and keeps what its numbers were made for: from 0 nothing grows again.
class EffectScale : public Component {
    DESCRIBED(EffectScale, Component)

public:
    float scale = 1;
};

DESCRIBE(EffectScale) {
    FIELD(scale);
}

} // namespace

Vector3 XUtil::GetCenter(const SceneObject* object) {
    if (!object)
        return Vector3(0);
    Vector3 sum(0);
    int count = 0;
    object->VisitComponentsBelow(ClassOf<MeshRenderer>(), false, [&](Component& renderer) {
        sum += static_cast<MeshRenderer&>(renderer).WorldBounds().Center();
        ++count;
    });
    if (count > 0)
        return sum / static_cast<float>(count);
    const auto* jointed = object->GetComponentBelow<JointedMeshRenderer>();
    return jointed ? jointed->WorldBounds().Center() : object->Position();
}

float XUtil::ParticleLength(const SceneObject* object) {
    float longest = 0;
    if (!object)
        return longest;
    for (const ParticleSystem* particles : object->GetComponentsBelow<ParticleSystem>()) {
        if (!particles->emits)
            continue;
        if (particles->loop)
            return -1;
        longest = std::max(longest, particles->startDelay + particles->startLifetime);
    }
    return longest;
}

void XUtil::ParticleScaler(SceneObject& object, float scale, float lastScale) {
    if (scale == lastScale)
        return;
    object.SetLocalScale(Vector3(scale));
    std::vector<ParticleSystem*> systems = object.GetComponentsBelow<ParticleSystem>(true);
    for (ParticleSystem* system : systems)
        system->Stop();
    if (scale == 0) {
        object.GetOrAddComponent<EffectScale>()->scale = lastScale;
    } else {
        if (lastScale == 0) {
            auto* kept = object.GetComponent<EffectScale>();
            lastScale = kept ? kept->scale : 1;
        }
        float factor = scale / lastScale;
        for (ParticleSystem* system : systems) {
            system->startSpeed *= factor;
            system->startSize *= factor;
            system->gravity *= factor;
        }
        for (TrailRenderer* trail : object.GetComponentsBelow<TrailRenderer>()) {
            trail->startWidth *= factor;
            trail->endWidth *= factor;
        }
    }
    for (ParticleSystem* system : systems)
        system->Play();
}

SceneObject* XUtil::Instantiate(const SceneObject* original) {
    return original ? Copy(*original) : nullptr;
}

SceneObject* XUtil::Instantiate(const SceneObject* original, SceneObject* parent) {
    return original ? Copy(*original, parent) : nullptr;
}

SceneObject* XUtil::Instantiate(const SceneObject* original, SceneObject* parent, const Vector3& localPosition,
                                const Vector3& localRocation) {
    SceneObject* copy = Instantiate(original, parent);
    Attach(copy, parent, localPosition, localRocation);
    return copy;
}

SceneObject* XUtil::Instantiate(const SceneObject* original, SceneObject* parent, const Vector3& Position,
                                const Vector3& Scale, const Vector3& Rocation) {
    SceneObject* copy = Instantiate(original, parent);
    Attach(copy, parent, Position, Scale, Rocation);
    return copy;
}

Component* XUtil::Instantiate(const Component* original) {
    return original ? Copy(original->Owner())->GetComponent(original->Class()) : nullptr;
}

void XUtil::Attach(SceneObject* object, SceneObject* parent, const Vector3& localPosition,
                   const Vector3& localRocation) {
    if (!object)
        return;
    if (object->Parent() != parent)
        object->SetParentKeepLocal(parent);
    object->SetLocalPosition(localPosition);
    object->SetLocalEuler(localRocation);
}

void XUtil::Attach(SceneObject* object, SceneObject* parent, const Vector3& Position, const Vector3& Scale,
                   const Vector3& Rocation) {
    if (!object)
        return;
    Attach(object, parent, Position, Vector3(0));
    object->SetEuler(Rocation);
    object->SetLocalScale(Scale);
}

void XUtil::SetLayer(SceneObject* object, int layer) {
    if (object)
        object->SetLayerOfAll(layer);
}

void XUtil::ForEachTransform(SceneObject* object, const Callback<void(SceneObject&)>& callback) {
    if (!object)
        return;
    int count = object->ChildCount();
    callback(*object);
    for (int i = 0; i < count; ++i)
        ForEachTransform(object->Child(i), callback);
}

void XUtil::DestoryChildren(SceneObject* object) {
    if (!object)
        return;
    // Those of an object that is itself being destroyed stay in its list.
    for (SceneObject* child : std::vector(object->Children().begin(), object->Children().end()))
        child->Destroy();
}

void XUtil::SetChildrenActive(SceneObject* object, bool active) {
    for (int i = 0; object && i < object->ChildCount(); ++i)
        SetGameObjectActive(object->Child(i), active);
}

void XUtil::SetGameObjectActive(SceneObject* object, bool active) {
    if (object && object->IsActive() != active)
        object->SetActive(active);
}

void XUtil::SetVisible(SceneObject* object, bool status) {
    if (!object)
        return;
    for (MeshRenderer* renderer : object->GetComponentsBelow<MeshRenderer>())
        renderer->SetEnabled(status);
}

void XUtil::SetVisible(SceneObject* object, bool status, bool includeInactive) {
    if (!object)
        return;
    for (MeshRenderer* renderer : object->GetComponentsBelow<MeshRenderer>(includeInactive))
        renderer->SetEnabled(status);
    for (JointedMeshRenderer* renderer : object->GetComponentsBelow<JointedMeshRenderer>(includeInactive))
        renderer->SetEnabled(status);
}

void XUtil::ApplyLabelGradient(Label* label, const Color& top, const Color& bottom) {
    if (!label)
        return;
    label->SetGradient(true);
    label->SetGradientTop(top);
    label->SetGradientBottom(bottom);
}

Component* XUtil::InitXActionIcon(SceneObject* object) {
    Component* icon = object ? object->AddComponent("XActionIcon") : nullptr;
    if (!icon)
        return nullptr;
    struct Part {
        const char* field;
        const char* child;
    };
    constexpr Part sprites[] = {{"ItemIcon", "imageSprite"}, {"IconBoard", "wupinkuang"}, {"IconBK", "GOODS"},
                                {"ItemBG", "ItemBG"},        {"SignImg", "signImg"},      {"NotUseImg", "NotUseImg"},
                                {"BindImg", "bindImg"}};
    for (const Part& part : sprites) {
        if (SceneObject* child = object->FindBelow(part.child))
            SetField(*icon, part.field, child->GetComponent<Sprite>());
    }
    constexpr Part labels[] = {{"IconNum", "countLab"}, {"StrongLab", "strongLab"}};
    for (const Part& part : labels) {
        if (SceneObject* child = object->FindBelow(part.child))
            SetField(*icon, part.field, child->GetComponent<Label>());
    }
    if (auto* background = GetField(*icon, "IconBK").As<Sprite*>())
        SetField(*icon, "OriginalBKName", background->PictureName());
    return icon;
}

// As scripts call it.
static Value CallWithOne(const std::string& className, const std::string& funcName, Value argument) {
    return XUtil::CallLuaFunction(className, funcName, argument);
}
static Value CallWithNone(const std::string& className, const std::string& funcName) {
    return XUtil::CallLuaFunction(className, funcName, Arguments());
}

DESCRIBE(XUtil) {
    using V = const Vector3&;
    using From = const SceneObject*;
    using To = SceneObject*;

    self.Constructor<>();
    FIELD(Skill_Count);
    FIELD(Player_Y_Offset);
    FIELD(showPos);
    FIELD(hidePos);
    FIELD(CONFIG_VECTOR3_SEPARATOR);
    FIELD(DEFAULT_TRIGGER_DISTANCE);
    FIELD(CONFIG_LIST_SEPARATOR);
    FIELD(TgtDir);

    METHOD(CalcDistanceXZ);
    METHOD(CalcDistanceSQR);
    METHOD(CalcNormalized);
    OVERLOAD(IsTrigger, bool (*)(V, V));
    OVERLOAD(IsTrigger, bool (*)(V, V, float));
    OVERLOAD(IsTrigger, bool (*)(V));
    OVERLOAD(IsTrigger, bool (*)(V, float));
    METHOD(GetRotation);
    METHOD(To360Angle);
    METHOD(IsEqual);
    METHOD(Vec3IsEqual);
    METHOD(IsTheSameCell);
    METHOD(IsEnterDes);
    METHOD(GetReachableCell);

    METHOD(GetCenter);
    METHOD(ParticleLength);
    OVERLOAD(Instantiate, To(*)(From));
    OVERLOAD(Instantiate, To(*)(From, To));
    OVERLOAD(Instantiate, To(*)(From, To, V, V));
    OVERLOAD(Instantiate, To(*)(From, To, V, V, V));
    OVERLOAD(Instantiate, Component * (*)(const Component*));
    OVERLOAD(Attach, void (*)(To));
    OVERLOAD(Attach, void (*)(To, To));
    OVERLOAD(Attach, void (*)(To, To, V, V));
    OVERLOAD(Attach, void (*)(To, To, V, V, V));
    METHOD(SetLayer);
    METHOD(ForEachTransform);
    METHOD(DestoryChildren);
    METHOD(DestoryImmediateChildren);
    METHOD(ActivateChildren);
    METHOD(DeactivateChildren);
    METHOD(SetGameObjectActive);
    METHOD(IsActive);
    OVERLOAD(SetVisible, void (*)(To, bool));
    OVERLOAD(SetVisible, void (*)(To, bool, bool));
    METHOD(ApplyLabelGradient);
    METHOD(InitXActionIcon);

    METHOD(String2Vector3);
    METHOD(ParseStringToColor);
    METHOD(ParseStringToColorEx);
    self.Method<&XUtil::String2List<double>>("String2List");
    self.Method<&XUtil::IsInRange<double>>("IsInRange");
    self.Method<&XUtil::NotInRange<double>>("NotInRange");
    METHOD(GetServerTime);
    METHOD(GetTimeStrByInt);
    METHOD(FormatIntToTimeStr);
    METHOD(FormatIntToMinuteStr);
    METHOD(FormatIntToHourMinuteStr);
    METHOD(TranstoTime);
    METHOD(GetTwoLength);

    METHOD(GetVocationName);
    METHOD(GetCircleName);
    METHOD(IsFunctionOpen);
    METHOD(IsOpenPanel);
    METHOD(GetBagEnlargeNeedItemCount);
    METHOD(GetScreenAcept);
    METHOD(GetLoadUrl);
    METHOD(GetDianliang);
    METHOD(StartProfile);
    METHOD(StopProfile);
    OVERLOAD(CallLuaFunction, Value(*)(const std::string&, const std::string&, Arguments));
    self.Method<&CallWithOne>("CallLuaFunction");
    self.Method<&CallWithNone>("CallLuaFunction");
    METHOD(loadFileWithSuffix);
    OVERLOAD(FormatException, std::string(*)(const std::string&));
}

} // namespace client
