// Issues the drawing calls of one view to OpenGL and leaves out what is set already. Drawables are given one.
#pragma once

#include <span>
#include <vector>

#include "engine/graphics/Batch.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/materials/Program.h"
#include "engine/graphics/textures/RenderTexture.h"
#include "engine/graphics/View.h"

namespace engine {

class Mesh;
class TextureData;

class Painter {
public:
    Painter(RenderTexture& target, const View& view);
    ~Painter() { DrawWaiting(); }
    Painter(const Painter&) = delete;
    Painter& operator=(const Painter&) = delete;

    // In place of the scene's.
    void SetLight(const Light::Values& light) { m_light = light; }

    void ClearColor(const Color& color);
    void ClearDepth();

    // What a renderer adds to its material.
    struct Extras {
        Texture* lightMap = nullptr;
        Vector4 lightMapPlace{1, 1, 0, 0};
        bool isJointed = false;
        int firstRow = 0; // of the joints, or of what makes equal ones differ
        int count = 1;    // that are drawn at once
        bool isFaded = false;
        Color color; // multiplies that of the vertices
    };

    void DrawMesh(const Mesh& mesh, int part, const Matrix4& toWorld, const Material& material, const Extras& extras);
    void DrawBatch(const Batch& batch, const Material& material);
    // Rectangles of this moment in the world, four corners each. Those that follow each other with one material are
    // drawn at once.
    void DrawRectangles(std::span<const BatchVertex> corners, const Material& material);
    // A texture in a rectangle of the target's pixels, from the bottom left, wherever the view looks.
    void DrawPicture(Texture& texture, const Vector2& position, const Vector2& size, const Color& color,
                     const Material& material);

    const View& GetView() const { return m_view; }

    // Whether it is drawn over what stands behind it.
    static bool Blends(const Material& material);

    // Rows of numbers for shaders: the joints of bent meshes, three rows each, and the places of equal meshes that are
    // drawn at once. They serve all cameras until the next frame is drawn; taking more moves them.
    static constexpr int mostRows = 768; // that one call can use
    static constexpr int placeRows = 4;  // a matrix, and where its light begins
    static constexpr int paintRows = 2;  // behind the joints of a figure: its own colour, and its flash
    static std::span<Vector4> TakeRows(int count, int& first);
    static std::span<const Vector4> Rows(int first, int count);
    static void WriteMatrix(const Matrix4& matrix, std::span<Vector4> rows);
    static void ForgetRows();
    // Rises whenever the rows are forgotten.
    static uint32_t DrawingNumber();

    // Hands a picture over to the card.
    static Owned<Texture> Upload(const TextureData& data, std::string_view name);

    // Gives back what belongs to the display, before it closes.
    static void Close();

private:
    bool Use(const Material& material, uint32_t uses, Texture* mainTexture = nullptr, bool isFaded = false);
    void SetMaterial(const Program& program, const Material& material, Texture* mainTexture);
    void SetBlending(const Material& material, bool isFaded);
    void SetPlace(const Matrix4& toWorld, const Color& tint = {});
    void SetTurned(const Matrix4& toWorld);
    static void UploadRows();
    void DrawWaiting();

    const View m_view;
    std::optional<Light::Values> m_light;
    Vector2 m_targetSize;
    const Program* m_program = nullptr;
    const Material* m_material = nullptr;
    Texture* m_mainTexture = nullptr;
    bool m_isFaded = false;
    std::vector<BatchVertex> m_waiting; // rectangles
    const Material* m_waitingMaterial = nullptr;
};

} // namespace engine
