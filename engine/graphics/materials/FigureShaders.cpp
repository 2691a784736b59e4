/*
 * Draws one tiny jointed triangle into a small texture that nobody looks at, with each given
 * material, plain and faded, one at a time and two at once. The drawing itself makes the driver
 * finish its shaders. The matrices go into the painter's shared rows first, and the calls point
 * there by their first row.
 */
#include "engine/graphics/materials/FigureShaders.h"

#include "engine/graphics/Display.h"
#include "engine/graphics/meshes/Mesh.h"
#include "engine/graphics/Painter.h"

namespace engine {

namespace {

// Drivers compile for what a mesh brings, too, so it has what figures have.
Owned<Mesh> MakeSmallFigure() {
    MeshData data;
    data.positions = {{-1, -1, 0}, {0, 1, 0}, {1, -1, 0}};
    data.normals.assign(3, {0, 0, -1});
    data.colors.assign(3, Vector4(1));
    data.joints.resize(3);
    // All weight lies on the first of a corner's four joints, and the mesh has just one joint.
    data.weights.assign(3, {1, 0, 0, 0});
    data.meshToJoint = {Matrix4(1)};
    data.parts = {{{0, 1, 2}}};
    return Mesh::Make(std::move(data));
}

} // namespace

void PrepareFigureShaders(std::initializer_list<const Material*> materials) {
    if (!Display::Draws())
        return;
    constexpr int most = 2; // stands for all larger numbers
    // Three rows for the matrix of the one joint, then those for the paint.
    constexpr size_t rowsOfEach = 3 + Painter::paintRows;
    Owned<Mesh> figure = MakeSmallFigure();
    int firstRow = 0;
    // Room for the larger count; a call with a count of 1 reads the first figure's rows again.
    std::span<Vector4> rows = Painter::TakeRows(most * rowsOfEach, firstRow);
    for (size_t i = 0; i < most; ++i)
        Painter::WriteMatrix(Matrix4(1), rows.subspan(i * rowsOfEach));
    RenderTexture* unseen = RenderTexture::Take(16, 16, "shaders");
    {
        // The painter's life ends with this block, before its target is given back.
        Painter painter(*unseen, View());
        for (const Material* material : materials) {
            for (bool isFaded : {false, true}) {
                for (int count = 1; material && count <= most; ++count)
                    painter.DrawMesh(*figure, 0, Matrix4(1), *material,
                                     {.isJointed = true, .firstRow = firstRow, .count = count, .isFaded = isFaded});
            }
        }
    }
    unseen->GiveBack();
}

} // namespace engine
