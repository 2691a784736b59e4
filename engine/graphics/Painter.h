// Issues the drawing calls of one view to OpenGL and leaves out what is set already. Drawables are given one.
#pragma once

#include <span>

#include "engine/graphics/Batch.h"
#include "engine/graphics/Program.h"
#include "engine/graphics/RenderTexture.h"
#include "engine/graphics/View.h"

namespace engine {

class Mesh;

class Painter {
public:
    Painter(RenderTexture& target, const View& view);

    void ClearColor(const Color& color);
    void ClearDepth();

    // What a renderer adds to its material.
    struct Extras {
        Texture* lightMap = nullptr;
        Vector4 lightMapPlace{1, 1, 0, 0};
        int firstJoint = noJoints; // in the joint buffer
        Color color;               // multiplies that of the vertices
    };
    static constexpr int noJoints = -1;

    void DrawMesh(const Mesh& mesh, int part, const Matrix4& toWorld, const Material& material, const Extras& extras);
    void DrawBatch(const Batch& batch, const Material& material);
    // Rectangles of this moment, four corners each.
    void DrawRectangles(std::span<const BatchVertex> corners, const Matrix4& toWorld, const Material& material);
    // A texture in a rectangle of the target's pixels, from the bottom left, wherever the view looks.
    void DrawPicture(Texture& texture, const Vector2& position, const Vector2& size, const Color& color,
                     const Material& material);

    const View& GetView() const { return m_view; }

    // Whether it is drawn over what stands behind it.
    static bool Blends(const Material& material);

    // Room for the matrices of a jointed mesh, three rows each. It serves all cameras until the next frame is drawn.
    static std::span<Vector4> TakeJoints(int joints, int& first);
    static void ForgetJoints();
    // Rises whenever the joints are forgotten.
    static uint32_t DrawingNumber();

    // Gives back what belongs to the display, before it closes.
    static void Close();

private:
    bool Use(const Material& material, uint32_t uses, Texture* mainTexture = nullptr);
    void SetMaterial(const Program& program, const Material& material, Texture* mainTexture);
    void SetBlending(const Material& material);
    void SetPlace(const Matrix4& toWorld, const Color& tint = {});
    void SetTurned(const Matrix4& toWorld);
    static void UploadJoints();

    const View m_view;
    Vector2 m_targetSize;
    const Program* m_program = nullptr;
    const Material* m_material = nullptr;
    Texture* m_mainTexture = nullptr;
};

} // namespace engine
