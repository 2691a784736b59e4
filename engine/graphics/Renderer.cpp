#include "engine/graphics/Renderer.h"

#include <algorithm>

#include "engine/graphics/meshes/Mesh.h"
#include "engine/graphics/Painter.h"
#include "engine/objects/SceneObject.h"

namespace engine {

Material* Renderer::FirstMaterial() const {
    return Materials().empty() ? nullptr : Materials().front().Get();
}

void Renderer::SetFirstMaterial(Material* material) {
    std::vector<Ref<Material>> materials = Materials();
    materials.resize(std::max<size_t>(1, materials.size()));
    materials.front() = material;
    SetMaterials(std::move(materials));
}

Material* Renderer::OwnMaterial(int index) {
    return index >= 0 ? m_materials.Own(static_cast<size_t>(index)) : nullptr;
}

std::vector<Ref<Material>> Renderer::OwnMaterials() {
    for (size_t i = 0; i < Materials().size(); ++i)
        m_materials.Own(i);
    return Materials();
}

int Renderer::DrawLayer() const {
    return Owner().Layer();
}
const SceneObject* Renderer::DrawnObject() const {
    return &Owner();
}

bool Renderer::MayBeSeen(const View& view, const Mesh& mesh) const {
    const SceneObject* figure = nullptr; // the outermost: a rider's mount
    float reach = 0;
    for (const SceneObject* above = &Owner(); above; above = above->Parent()) {
        if (const LatePose* pose = above->WaitingPose()) {
            figure = above;
            reach += pose->Reach();
        }
    }
    if (!figure)
        return true;
    const Matrix4& place = figure->LocalToWorld();
    float scale = std::max({glm::length(place[0]), glm::length(place[1]), glm::length(place[2])});
    const Bounds& bounds = mesh.GetBounds();
    float half = (reach + glm::length(bounds.max - bounds.min)) * scale;
    return view.Sees(Bounds::Around(place[3], Vector3(half * 2)));
}

void Renderer::AddCall(const View& view, const Ref<Material>& material, int part, const Vector3& center,
                       std::vector<DrawCall>& calls) {
    Material* used = material.Get();
    if (!used)
        return;
    DrawCall call{
        this, used, part, sortingOrder, used->RenderQueue(), false, Painter::Blends(*used), view.Depth(center)};
    if (sortingOrder == 0 && !used->HasOwnQueue()) {
        if (std::optional<Drawing::Place> place = Drawing::PlaceOf(Owner())) {
            call.sortingOrder = place->sortingOrder;
            call.renderQueue = place->renderQueue;
            call.inFront = true;
        }
    }
    calls.push_back(call);
}

void Renderer::AddMeshCalls(const View& view, const Mesh& mesh, const Bounds& bounds, std::vector<DrawCall>& calls) {
    int parts = mesh.PartCount();
    size_t first = calls.size();
    for (size_t i = 0; i < Materials().size(); ++i) {
        int part = static_cast<int>(i);
        AddCall(view, Materials()[i], part < parts ? part : wholeMesh, bounds.Center(), calls);
    }
    if (RowCount() == 0)
        return;
    bool isMirrored = glm::determinant(glm::mat3(Owner().LocalToWorld())) < 0;
    for (size_t i = first; i < calls.size(); ++i)
        calls[i].kind = {&mesh, lightMap, isMirrored};
}

DESCRIBE(Renderer) {
    self.Field<&Self::m_materials>("materials");
    PROPERTY(material, FirstMaterial, SetFirstMaterial);
    FIELD(sortingOrder);
    FIELD(lightMap);
    FIELD(lightMapPlace);
    METHOD(SetMaterials);
    METHOD(OwnMaterial);
    METHOD(OwnMaterials);
}

} // namespace engine
