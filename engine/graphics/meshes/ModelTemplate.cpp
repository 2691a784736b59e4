/*
 * Builds a tree of template objects from model data and offers it to bundles as three kinds of
 * asset. For each kind, a prepare function parses the bytes into a ModelData and a make function
 * takes that data apart, so prepared data serves for one make only. Models and figures go through
 * ModelBuilder, which makes textures, materials, meshes and nodes in that order, because later
 * ones refer to earlier ones by index. What it makes is kept by one shared owner, which the root's
 * component holds; a single clip skips the builder and is released to the caller.
 */
#include "engine/graphics/meshes/ModelTemplate.h"

#include <algorithm>

#include "engine/animation/Animation.h"
#include "engine/base/Log.h"
#include "engine/bundles/AssetKind.h"
#include "engine/bundles/ByteStream.h"
#include "engine/graphics/meshes/JointedMeshRenderer.h"
#include "engine/graphics/meshes/MeshRenderer.h"

namespace engine {

namespace {

// Ends the assets of a model with the last that shares them.
struct SharedAssets {
    struct Owner {
        std::vector<Ref<Object>> assets;
        // Holding the other owner keeps a borrowed clip from being destroyed while an Animation
        // here still lists it.
        std::vector<std::shared_ptr<Owner>> borrowed; // from models whose clips it plays

        // The body runs before the members go, so the assets made here are destroyed before the
        // borrowed owners are let go.
        ~Owner() {
            for (const Ref<Object>& asset : assets) {
                if (asset)
                    DestroyNow(*asset);
            }
        }
    };
    std::shared_ptr<Owner> owner;

    static void Describe(ClassBuilder<SharedAssets>& self);
};

// On a model's root; every copy of the model carries one and shares the assets with it.
class ModelAssets : public Component {
    DESCRIBED(ModelAssets, Component)

public:
    SharedAssets shared;
};

DESCRIBE(SharedAssets) {}

DESCRIBE(ModelAssets) {
    FIELD(shared);
}

Clip::Target ToTarget(ModelData::Target target) {
    switch (target) {
    case ModelData::Target::Rotation:
        return Clip::Target::Rotation;
    case ModelData::Target::Scale:
        return Clip::Target::Scale;
    default:
        return Clip::Target::Position;
    }
}

// Moves times, values and event methods out of `from`, which can therefore be converted only once.
// Tracks refer to nodes by name instead of index, so every track's node must be a valid index into
// `nodes`.
Owned<Clip> ToClip(const std::vector<ModelData::Node>& nodes, ModelData::Clip& from, std::string_view name) {
    Owned<Clip> clip = Clip::Make(name, from.length, from.loop ? WrapMode::Loop : WrapMode::Once);
    for (ModelData::Track& track : from.tracks)
        clip->tracks.push_back({nodes[static_cast<size_t>(track.node)].name, ToTarget(track.target), track.steps,
                                std::move(track.times), std::move(track.values)});
    for (ModelData::Event& event : from.events)
        clip->events.push_back(
            {event.time, std::move(event.method), event.argument.empty() ? Value() : Value(event.argument)});
    return clip;
}

// Keeps only a reference to the data and views of both spans, so they must outlive it. Run empties
// the data as it goes, which makes it good for one call.
class ModelBuilder {
public:
    ModelBuilder(ModelData& data, std::string_view name, std::span<SceneObject* const> clipSources,
                 std::span<SceneObject* const> hung)
        : m_data(data), m_clipSources(clipSources), m_hung(hung), m_root(SceneObject::MakeTemplate(name)) {}

    SceneObject* Run() {
        for (const Picture& picture : m_data.pictures) {
            m_textures.push_back(Keep(Texture::Make(picture)));
            m_textures.back()->SetFilter(TextureFilter::Mipmaps);
            m_textures.back()->SetWrap(TextureWrap::Repeat);
        }
        for (const ModelData::Material& material : m_data.materials)
            AddMaterial(material);
        for (MeshData& mesh : m_data.meshes)
            m_meshes.push_back(Keep(Mesh::Make(std::move(mesh))));
        // A parent must stand before its children in the list, since AddNode looks it up among the
        // nodes made so far.
        for (const ModelData::Node& node : m_data.nodes)
            AddNode(node);
        // A second pass, because the joints of a mesh may be nodes that come later in the list.
        for (size_t i = 0; i < m_nodes.size(); ++i)
            AddRenderer(m_data.nodes[i], *m_nodes[i]);
        if (!m_data.clips.empty() || !m_clipSources.empty())
            AddClips();
        // Comes after the nodes, whose names the fields may hold, and before anything is hung, so
        // those names are looked up in the model's own tree only.
        for (const ModelData::Component& component : m_data.components)
            AddComponent(component);
        for (size_t i = 0; i < std::min(m_hung.size(), m_data.hung.size()); ++i)
            Hang(m_hung[i], m_data.hung[i].node);
        m_root->AddComponent<ModelAssets>()->shared.owner = m_assets;
        return m_root;
    }

private:
    template <class T>
    T* Keep(Owned<T> asset) {
        m_assets->assets.push_back(asset.get());
        return asset.release();
    }

    void AddMaterial(const ModelData::Material& from) {
        Owned<Material> material = Material::Make(from.unlit ? from.transparent ? "Unlit/Transparent" : "Unlit/Texture"
                                                  : from.transparent ? "Lit/Transparent"
                                                                     : "Lit/Texture");
        material->name = from.name;
        material->SetMainColor(from.color);
        if (from.picture >= 0)
            material->SetMainTexture(m_textures[static_cast<size_t>(from.picture)]);
        m_materials.push_back(Keep(std::move(material)));
    }

    void AddNode(const ModelData::Node& from) {
        SceneObject* parent = from.parent < 0 ? m_root : m_nodes[static_cast<size_t>(from.parent)];
        SceneObject* node = SceneObject::Make(from.name, parent);
        node->SetLocalPosition(from.position);
        node->SetLocalRotation(from.rotation);
        node->SetLocalScale(from.scale);
        m_nodes.push_back(node);
    }

    void AddRenderer(const ModelData::Node& from, SceneObject& node) {
        if (from.mesh < 0)
            return;
        Mesh* mesh = m_meshes[static_cast<size_t>(from.mesh)];
        Renderer* renderer;
        if (from.joints.empty()) {
            auto* plain = node.AddComponent<MeshRenderer>();
            plain->mesh = mesh;
            renderer = plain;
        } else {
            auto* jointed = node.AddComponent<JointedMeshRenderer>();
            jointed->mesh = mesh;
            for (int joint : from.joints)
                jointed->joints.push_back(m_nodes[static_cast<size_t>(joint)]);
            renderer = jointed;
        }
        // One material for each part of the mesh, in the order of the parts. With part materials
        // 2, -1 and 0, the list gets the third material, the usual one and the first.
        std::vector<Ref<Material>> materials;
        for (const MeshData::Part& part : mesh->Data().parts)
            materials.push_back(part.material < 0 ? UsualMaterial() : m_materials[static_cast<size_t>(part.material)]);
        renderer->SetMaterials(std::move(materials));
    }

    // Made at first need and not given to Keep, as the end of one model would otherwise destroy it
    // for the others.
    static Material* UsualMaterial() {
        static Ref<Material> material;
        if (!material)
            material = Material::Make("Lit/Texture").release(); // for all models, to the end
        return material.Get();
    }

    void AddClips() {
        auto* animation = m_root->AddComponent<Animation>();
        // Borrowed clips go in first, so the model's own replace those of the same name: Idle and
        // Walk from a source, then its own Walk and Run, give Idle, the own Walk, Run. Each source
        // must have an Animation and a ModelAssets, which MakeFigure checks.
        for (SceneObject* source : m_clipSources) {
            for (const Ref<Clip>& clip : source->GetComponent<Animation>()->clips)
                SetClip(*animation, *clip);
            m_assets->borrowed.push_back(source->GetComponent<ModelAssets>()->shared.owner);
        }
        for (ModelData::Clip& from : m_data.clips)
            SetClip(*animation, *Keep(ToClip(m_data.nodes, from, from.name)));
    }

    static void SetClip(Animation& animation, Clip& clip) {
        auto same = std::find_if(animation.clips.begin(), animation.clips.end(),
                                 [&](const Ref<Clip>& other) { return other->name == clip.name; });
        if (same == animation.clips.end())
            animation.clips.push_back(&clip);
        else
            *same = &clip;
    }

    void AddComponent(const ModelData::Component& from) {
        Component* component = m_root->AddComponent(from.name);
        if (!component)
            return;
        for (const auto& [name, value] : from.fields) {
            const FieldInfo* field = component->Class().FindField(name);
            if (!field || !field->Set(component, WithNodes(*field->type, value)))
                LogError("{}: {} has no field \"{}\" that takes this value", m_root->Name(), from.name, name);
        }
    }

    // Turns names into nodes where the field's type asks for objects, going into lists element by
    // element. A list of objects given as "Hand" and "Foot" becomes the two nodes of those names,
    // while a text field keeps its strings.
    Value WithNodes(const TypeInfo& type, const Value& value) const {
        if (type.list && value.Is<std::vector<Value>>()) {
            std::vector<Value> list;
            for (const Value& element : value.As<std::vector<Value>>())
                list.push_back(WithNodes(*type.list->element, element));
            return list;
        }
        bool isNode = type.kind == ValueKind::Object && value.Is<std::string>();
        return isNode ? Value(m_root->FindBelow(value.As<std::string>())) : value;
    }

    // The source stays as it is; a copy of it goes under the named node. A null source is reported
    // like a missing node.
    void Hang(const SceneObject* source, const std::string& node) {
        SceneObject* holder = m_root->FindBelow(node);
        if (source && holder)
            Copy(*source, holder);
        else
            LogError("{}: nothing hangs on its node \"{}\"", m_root->Name(), node);
    }

    ModelData& m_data;
    std::span<SceneObject* const> m_clipSources;
    std::span<SceneObject* const> m_hung;
    SceneObject* m_root;
    std::shared_ptr<SharedAssets::Owner> m_assets = std::make_shared<SharedAssets::Owner>();
    std::vector<Texture*> m_textures;
    std::vector<Material*> m_materials;
    std::vector<Mesh*> m_meshes;
    std::vector<SceneObject*> m_nodes;
};

} // namespace

namespace {

std::shared_ptr<void> PrepareModel(std::span<const uint8_t> bytes) {
    std::optional<ModelData> data = ReadGltf(bytes, "a model in a bundle");
    if (!data)
        throw std::runtime_error("it is no GLB file");
    return std::make_shared<ModelData>(std::move(*data));
}

Object* MakeModel(BundleContext& context, std::span<const uint8_t>, std::shared_ptr<void> prepared) {
    return MakeModelTemplate(std::move(*std::static_pointer_cast<ModelData>(prepared)), context.ObjectName());
}

std::shared_ptr<void> PrepareFigure(std::span<const uint8_t> bytes) {
    ByteReader reader(bytes);
    // Skips the number and the references to reach the GLB bytes: for 3 references, 12 bytes after
    // the number.
    reader.Take(reader.ReadCount(sizeof(uint32_t)) * sizeof(uint32_t));
    return PrepareModel(reader.Take(reader.Left()));
}

Object* MakeFigure(BundleContext& context, std::span<const uint8_t> bytes, std::shared_ptr<void> prepared) {
    ModelData& data = *std::static_pointer_cast<ModelData>(prepared);
    ByteReader reader(bytes);
    std::vector<SceneObject*> clipSources, hung;
    for (size_t i = 0, count = reader.ReadCount(sizeof(uint32_t)); i < count; ++i) {
        auto* source = static_cast<SceneObject*>(context.Resolve(reader.Read<uint32_t>(), ClassOf<SceneObject>()));
        // The first references, as many as data.clipSources has, are clip sources, the rest hung
        // templates: with one clip source and three references, the last two are hung. A null one
        // is still added to `hung`, because Run pairs that list with data.hung by position. Clip
        // sources may drop out, as nothing counts on their places.
        if (i >= data.clipSources.size())
            hung.push_back(source);
        else if (source && source->GetComponent<Animation>() && source->GetComponent<ModelAssets>())
            clipSources.push_back(source);
    }
    return MakeModelTemplate(std::move(data), context.ObjectName(), clipSources, hung);
}

std::shared_ptr<void> PrepareClip(std::span<const uint8_t> bytes) {
    std::shared_ptr<void> data = PrepareModel(bytes);
    // MakeClip takes the first clip without looking, so an empty list has to fail here.
    if (static_cast<const ModelData*>(data.get())->clips.empty())
        throw std::runtime_error("it has no clip");
    return data;
}

Object* MakeClip(BundleContext& context, std::span<const uint8_t>, std::shared_ptr<void> prepared) {
    ModelData& data = *std::static_pointer_cast<ModelData>(prepared);
    // Has to happen before ToClip, which copies the node names into the tracks; those of an
    // outermost node then carry an empty name.
    for (ModelData::Node& node : data.nodes) {
        if (node.parent < 0)
            node.name.clear();
    }
    return ToClip(data.nodes, data.clips.front(), context.ObjectName()).release();
}

const AssetKind g_model("model", ClassOf<SceneObject>(), PrepareModel, MakeModel);
const AssetKind g_figure("figure", ClassOf<SceneObject>(), PrepareFigure, MakeFigure);
const AssetKind g_clip("clip", ClassOf<Clip>(), PrepareClip, MakeClip);

} // namespace

SceneObject* MakeModelTemplate(ModelData data, std::string_view name, std::span<SceneObject* const> clipSources,
                               std::span<SceneObject* const> hung) {
    return ModelBuilder(data, name, clipSources, hung).Run();
}

} // namespace engine
