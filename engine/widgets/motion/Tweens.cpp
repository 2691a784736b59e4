#include "engine/widgets/motion/Tweens.h"

#include <algorithm>
#include <cmath>

#include "engine/graphics/Renderer.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"

namespace engine {

namespace {

template <class T>
T Blend(const T& from, const T& to, float share) {
    return from * (1 - share) + to * share;
}

Color Blend(const Color& from, const Color& to, float share) {
    return {Blend(from.r, to.r, share), Blend(from.g, to.g, share), Blend(from.b, to.b, share),
            Blend(from.a, to.a, share)};
}

Widget* FindWidget(const SceneObject& object) {
    auto* own = object.GetComponent<Widget>();
    return own ? own : object.GetComponentBelow<Widget>(true);
}

// The colour of the object's widget, or else of its model.
Color ColorOf(const SceneObject& object) {
    if (Widget* widget = FindWidget(object))
        return widget->GetColor();
    auto* renderer = object.GetComponentBelow<Renderer>(true);
    Material* material = renderer ? renderer->FirstMaterial() : nullptr;
    return material ? material->GetColor("_Color") : Color();
}

void SetColorOf(const SceneObject& object, const Color& color) {
    if (Widget* widget = FindWidget(object))
        return widget->SetColor(color);
    object.VisitComponentsBelow(ClassOf<Renderer>(), true, [&](Component& component) {
        for (const Ref<Material>& material : static_cast<Renderer&>(component).OwnMaterials()) {
            if (material)
                material->SetColor("_Color", color);
        }
    });
}

} // namespace

DESCRIBE(PositionTween) {
    FIELD(from);
    FIELD(to);
    FIELD(inWorld);
    METHOD(Begin);
}
DESCRIBE(RotationTween) {
    FIELD(from);
    FIELD(to);
    METHOD(Begin);
}
DESCRIBE(ScaleTween) {
    FIELD(from);
    FIELD(to);
    METHOD(Begin);
}
DESCRIBE(AlphaTween) {
    FIELD(from);
    FIELD(to);
    METHOD(Begin);
}
DESCRIBE(ColorTween) {
    FIELD(from);
    FIELD(to);
    METHOD(Begin);
}
DESCRIBE(SizeTween) {
    FIELD(from);
    FIELD(to);
    METHOD(Begin);
}
DESCRIBE(ValueTween) {
    FIELD(from);
    FIELD(to);
    FIELD(onValue);
    METHOD(Begin);
}
DESCRIBE(PathTween) {
    FIELD(points);
    METHOD(Begin);
}

PositionTween* PositionTween::Begin(SceneObject& object, float duration, const Vector3& to) {
    auto* tween = Prepare<PositionTween>(object, duration);
    tween->inWorld = false;
    tween->from = object.LocalPosition();
    tween->to = to;
    tween->Run();
    return tween;
}

void PositionTween::Apply(float share, bool) {
    if (inWorld)
        Owner().SetPosition(Blend(from, to, share));
    else
        Owner().SetLocalPosition(Blend(from, to, share));
}

RotationTween* RotationTween::Begin(SceneObject& object, float duration, const Vector3& to) {
    auto* tween = Prepare<RotationTween>(object, duration);
    tween->from = object.LocalEuler();
    tween->to = to;
    tween->Run();
    return tween;
}

void RotationTween::Apply(float share, bool) {
    Owner().SetLocalEuler(Blend(from, to, share));
}

ScaleTween* ScaleTween::Begin(SceneObject& object, float duration, const Vector3& to) {
    auto* tween = Prepare<ScaleTween>(object, duration);
    tween->from = object.LocalScale();
    tween->to = to;
    tween->Run();
    return tween;
}

void ScaleTween::Apply(float share, bool) {
    Owner().SetLocalScale(Blend(from, to, share));
}

AlphaTween* AlphaTween::Begin(SceneObject& object, float duration, float to) {
    auto* tween = Prepare<AlphaTween>(object, duration);
    auto* panel = object.GetComponent<Panel>();
    tween->from = panel ? panel->Alpha() : ColorOf(object).a;
    tween->to = to;
    tween->Run();
    return tween;
}

void AlphaTween::Apply(float share, bool) {
    float alpha = Blend(from, to, share);
    if (auto* panel = GetComponent<Panel>())
        return panel->SetAlpha(alpha);
    Color color = ColorOf(Owner());
    color.a = alpha;
    SetColorOf(Owner(), color);
}

ColorTween* ColorTween::Begin(SceneObject& object, float duration, const Color& to) {
    auto* tween = Prepare<ColorTween>(object, duration);
    tween->from = ColorOf(object);
    tween->to = to;
    tween->Run();
    return tween;
}

void ColorTween::Apply(float share, bool) {
    SetColorOf(Owner(), Blend(from, to, share));
}

SizeTween* SizeTween::Begin(SceneObject& object, float duration, const Vector2& to) {
    auto* tween = Prepare<SizeTween>(object, duration);
    if (Widget* widget = FindWidget(object))
        tween->from = Vector2(widget->Width(), widget->Height());
    tween->to = to;
    tween->Run();
    return tween;
}

void SizeTween::Apply(float share, bool) {
    Vector2 size = glm::round(Blend(from, to, share));
    if (Widget* widget = FindWidget(Owner()))
        widget->SetSize(ToInt(size.x), ToInt(size.y));
}

ValueTween* ValueTween::Begin(SceneObject& object, float duration, float from, float to,
                              Callback<void(float)> onValue) {
    auto* tween = Prepare<ValueTween>(object, duration);
    tween->from = from;
    tween->to = to;
    tween->onValue.Set(std::move(onValue));
    tween->Run();
    return tween;
}

void ValueTween::Apply(float share, bool) {
    onValue(Blend(from, to, share));
}

PathTween* PathTween::Begin(SceneObject& object, float duration, std::vector<Vector3> points) {
    auto* tween = Prepare<PathTween>(object, duration);
    tween->points = std::move(points);
    tween->Run();
    return tween;
}

void PathTween::Apply(float share, bool) {
    if (points.empty())
        return;
    float length = 0;
    for (size_t i = 1; i < points.size(); ++i)
        length += glm::distance(points[i - 1], points[i]);
    float way = std::clamp(share, 0.0f, 1.0f) * length;
    Vector3 place = points.back();
    for (size_t i = 1; i < points.size(); ++i) {
        float part = glm::distance(points[i - 1], points[i]);
        if (way < part) {
            place = Blend(points[i - 1], points[i], way / part);
            break;
        }
        way -= part;
    }
    Owner().SetLocalPosition(place);
}

} // namespace engine
