/*
 * Shifts the texture offset of a renderer's material in each frame. UVAnim adds up its way step by
 * step, so a new speed carries on from where the texture is. The other two work out the whole way
 * from the time, so a new speed makes the texture jump.
 */
#include "client/toolbox/scene/UVAnim.h"

#include "engine/objects/Frame.h"
#include "engine/objects/SceneObject.h"

namespace client {

namespace {

void SetOffset(Renderer* renderer, std::string_view texture, const Vector2& offset) {
    if (Material* material = renderer ? renderer->OwnMaterial() : nullptr)
        material->SetTextureOffset(texture, offset);
}

float WaySince0(float speed) {
    return static_cast<float>(-Frame::Time() * speed);
}

} // namespace

void UVAnim::OnCreate() {
    rd = GetComponent<Renderer>();
}

void UVAnim::OnFrame() {
    constexpr float farthest = 64; // beyond, the steps would get coarse
    if (!rd)
        return;
    // Scaled by the length of the frame, so the flow doesn't depend on the frame rate: 0.02
    // seconds at speed 2 add 0.04 of Direction.
    dir += static_cast<float>(Frame::Delta()) * speed * Direction;
    SetOffset(rd.Get(), "_Layer1Tex", dir);
    if (dir.x > farthest)
        dir = Vector2(0);
}

void uv_l_r::OnFrame() {
    SetOffset(GetComponent<Renderer>(), "_MainTex", {WaySince0(scrollSpeed), 0});
}

void uv_u_d::OnFrame() {
    SetOffset(GetComponent<Renderer>(), "_MainTex", {0, WaySince0(scrollSpeed)});
}

DESCRIBE(UVAnim) {
    FIELD(rd);
    FIELD(Direction);
    FIELD(speed);
    FIELD(dir);
}

DESCRIBE(uv_l_r) {
    FIELD(scrollSpeed);
}

DESCRIBE(uv_u_d) {
    FIELD(scrollSpeed);
}

} // namespace client
