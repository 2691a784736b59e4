#include "engine/readers/Model.h"

#include <filesystem>
#include <stdexcept>

#define TINYGLTF_NO_INCLUDE_STB_IMAGE
#define TINYGLTF_NO_INCLUDE_STB_IMAGE_WRITE
#include <tiny_gltf.h>

#include <glm/gtc/type_ptr.hpp>

#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace engine {

namespace {

// glTF is right-handed: its x axis points the other way.
Vector3 Mirrored(const Vector3& v) {
    return {-v.x, v.y, v.z};
}
Quaternion Mirrored(const Quaternion& q) {
    return {q.w, q.x, -q.y, -q.z};
}
Matrix4 Mirrored(Matrix4 matrix) {
    for (int i = 1; i < 4; ++i) {
        matrix[0][i] = -matrix[0][i];
        matrix[i][0] = -matrix[i][0];
    }
    return matrix;
}

class Converter {
public:
    explicit Converter(const tinygltf::Model& from) : m_from(from) {}

    ModelData Run() {
        for (const tinygltf::Image& image : m_from.images)
            AddPicture(image);
        for (const tinygltf::Material& material : m_from.materials)
            AddMaterial(material);
        for (const tinygltf::Mesh& mesh : m_from.meshes)
            AddMesh(mesh);
        AddNodes();
        AddSkins();
        for (const tinygltf::Animation& clip : m_from.animations)
            AddClip(clip);
        if (m_from.defaultScene >= 0)
            ReadExtras(At(m_from.scenes, m_from.defaultScene, "scene").extras);
        return std::move(m_to);
    }

private:
    template <class T>
    static const T& At(const std::vector<T>& list, int index, const char* what) {
        if (index < 0 || static_cast<size_t>(index) >= list.size())
            throw std::runtime_error(std::string("it refers to a missing ") + what);
        return list[static_cast<size_t>(index)];
    }

    static double ReadNumber(const uint8_t* at, int type, bool normalized) {
        auto read = [&]<class T>(T, double largest) {
            T value;
            std::memcpy(&value, at, sizeof(value));
            return normalized ? std::max(-1.0, static_cast<double>(value) / largest) : static_cast<double>(value);
        };
        switch (type) {
        case TINYGLTF_COMPONENT_TYPE_BYTE:
            return read(int8_t(), 127);
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
            return read(uint8_t(), 255);
        case TINYGLTF_COMPONENT_TYPE_SHORT:
            return read(int16_t(), 32767);
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
            return read(uint16_t(), 65535);
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT:
            return read(uint32_t(), 4294967295.0);
        case TINYGLTF_COMPONENT_TYPE_FLOAT:
            return read(float(), 1);
        default:
            throw std::runtime_error("it has numbers of an unknown kind");
        }
    }

    // Calls back with each element's numbers, at most 16.
    template <class Number = float, class Take>
    void Read(int index, Take&& take) const {
        const tinygltf::Accessor& accessor = At(m_from.accessors, index, "list of values");
        const tinygltf::BufferView& view = At(m_from.bufferViews, accessor.bufferView, "part of a buffer");
        const tinygltf::Buffer& buffer = At(m_from.buffers, view.buffer, "buffer");
        int numbers = tinygltf::GetNumComponentsInType(static_cast<uint32_t>(accessor.type));
        int size = tinygltf::GetComponentSizeInBytes(static_cast<uint32_t>(accessor.componentType));
        int stride = accessor.ByteStride(view);
        if (numbers < 1 || size < 1 || stride < 1)
            throw std::runtime_error("it has values of an unknown kind");
        size_t begin = view.byteOffset + accessor.byteOffset;
        size_t element = static_cast<size_t>(numbers) * static_cast<size_t>(size);
        size_t step = static_cast<size_t>(stride);
        if (accessor.count && (begin > buffer.data.size() || element > buffer.data.size() - begin ||
                               accessor.count - 1 > (buffer.data.size() - begin - element) / step))
            throw std::runtime_error("a list of values is longer than its buffer");
        Number values[16];
        for (size_t i = 0; i < accessor.count; ++i) {
            const uint8_t* at = buffer.data.data() + begin + i * step;
            for (int n = 0; n < numbers; ++n)
                values[n] = static_cast<Number>(ReadNumber(at + n * size, accessor.componentType, accessor.normalized));
            take(values, numbers);
        }
    }

    std::vector<uint32_t> ReadIndices(int index, size_t vertices) const {
        std::vector<uint32_t> indices;
        Read<double>(index, [&](const double* v, int) {
            if (!(v[0] >= 0 && v[0] < static_cast<double>(vertices))) // also when it is no number
                throw std::runtime_error("a triangle has a corner that does not exist");
            indices.push_back(static_cast<uint32_t>(v[0]));
        });
        return indices;
    }

    void AddPicture(const tinygltf::Image& image) {
        Picture picture(image.width, image.height);
        if (picture.pixels.size() != image.image.size())
            throw std::runtime_error("it has a picture that is no PNG");
        picture.pixels = image.image;
        m_to.pictures.push_back(std::move(picture));
    }

    void AddMaterial(const tinygltf::Material& material) {
        ModelData::Material& to = m_to.materials.emplace_back();
        const tinygltf::PbrMetallicRoughness& look = material.pbrMetallicRoughness;
        to.name = material.name;
        to.color = {static_cast<float>(look.baseColorFactor[0]), static_cast<float>(look.baseColorFactor[1]),
                    static_cast<float>(look.baseColorFactor[2]), static_cast<float>(look.baseColorFactor[3])};
        to.transparent = material.alphaMode == "BLEND";
        to.unlit = material.extensions.contains("KHR_materials_unlit");
        if (look.baseColorTexture.index >= 0)
            to.picture = At(m_from.textures, look.baseColorTexture.index, "texture").source;
        if (to.picture >= static_cast<int>(m_to.pictures.size()))
            throw std::runtime_error("it refers to a missing picture");
    }

    // The surfaces of a mesh may share their vertices or not; here each brings its own.
    void AddMesh(const tinygltf::Mesh& mesh) {
        MeshData& to = m_to.meshes.emplace_back();
        to.name = mesh.name;
        for (const tinygltf::Primitive& surface : mesh.primitives) {
            if (surface.mode != TINYGLTF_MODE_TRIANGLES && surface.mode != -1)
                throw std::runtime_error("it has a surface that is not made of triangles");
            AddSurface(to, surface);
        }
    }

    void AddSurface(MeshData& to, const tinygltf::Primitive& surface) {
        size_t first = to.positions.size();
        auto attribute = [&](const char* name, auto&& take) {
            auto found = surface.attributes.find(name);
            if (found != surface.attributes.end())
                Read(found->second, take);
        };
        attribute("POSITION", [&](const float* v, int) { to.positions.push_back(Mirrored(glm::make_vec3(v))); });
        attribute("NORMAL", [&](const float* v, int) { to.normals.push_back(Mirrored(glm::make_vec3(v))); });
        attribute("TEXCOORD_0", [&](const float* v, int) { to.coordinates.emplace_back(v[0], 1 - v[1]); });
        attribute("TEXCOORD_1", [&](const float* v, int) { to.lightMapCoordinates.emplace_back(v[0], 1 - v[1]); });
        attribute("COLOR_0", [&](const float* v, int numbers) {
            to.colors.emplace_back(v[0], v[1], v[2], numbers > 3 ? v[3] : 1);
        });
        attribute("JOINTS_0", [&](const float* v, int) {
            if (!std::all_of(v, v + 4, [](float joint) { return joint >= 0 && joint <= 255; }))
                throw std::runtime_error("it has a joint that is not one of 256");
            to.joints.emplace_back(v[0], v[1], v[2], v[3]);
        });
        attribute("WEIGHTS_0", [&](const float* v, int) { to.weights.push_back(glm::make_vec4(v)); });
        size_t count = to.positions.size();
        FillUp(to.normals, count, {0, 1, 0});
        FillUp(to.coordinates, count, Vector2(0));
        FillUp(to.lightMapCoordinates, count, Vector2(0));
        FillUp(to.colors, count, Vector4(1));
        FillUp(to.joints, count, glm::u8vec4(0));
        FillUp(to.weights, count, {1, 0, 0, 0});

        MeshData::Part& part = to.parts.emplace_back();
        part.material = surface.material;
        if (part.material >= static_cast<int>(m_to.materials.size()))
            throw std::runtime_error("it refers to a missing material");
        if (surface.indices >= 0) {
            part.indices = ReadIndices(surface.indices, count - first);
        } else {
            for (size_t i = first; i < count; ++i)
                part.indices.push_back(static_cast<uint32_t>(i - first));
        }
        part.indices.resize(part.indices.size() / 3 * 3);
        for (size_t i = 0; i < part.indices.size(); i += 3)
            std::swap(part.indices[i + 1], part.indices[i + 2]);
        for (uint32_t& index : part.indices)
            index += static_cast<uint32_t>(first);
    }

    // A list that one surface has must reach over all of them.
    template <class T>
    static void FillUp(std::vector<T>& list, size_t count, T value) {
        if (!list.empty())
            list.resize(count, value);
    }

    void AddNodes() {
        std::vector<int> parents(m_from.nodes.size(), -1);
        for (size_t i = 0; i < m_from.nodes.size(); ++i) {
            for (int child : m_from.nodes[i].children) {
                At(m_from.nodes, child, "node");
                parents[static_cast<size_t>(child)] = static_cast<int>(i);
            }
        }
        m_places.assign(m_from.nodes.size(), -1);
        for (size_t i = 0; i < m_from.nodes.size(); ++i) {
            if (parents[i] < 0)
                AddNode(static_cast<int>(i), -1, 0);
        }
        if (std::find(m_places.begin(), m_places.end(), -1) != m_places.end())
            throw std::runtime_error("its nodes hang in a circle");
    }

    void AddNode(int index, int parent, int depth) {
        constexpr int deepest = 200;
        if (depth > deepest)
            throw std::runtime_error("its nodes hang too deep in each other");
        const tinygltf::Node& node = m_from.nodes[static_cast<size_t>(index)];
        int place = static_cast<int>(m_to.nodes.size());
        if (m_places[static_cast<size_t>(index)] >= 0)
            throw std::runtime_error("a node has two parents");
        m_places[static_cast<size_t>(index)] = place;
        ModelData::Node& to = m_to.nodes.emplace_back();
        to.name = node.name.empty() ? "node " + std::to_string(index) : node.name;
        to.parent = parent;
        to.mesh = node.mesh;
        if (to.mesh >= static_cast<int>(m_to.meshes.size()))
            throw std::runtime_error("it refers to a missing mesh");
        if (node.matrix.size() == 16)
            SetPose(to, Matrix4(glm::make_mat4(node.matrix.data())));
        if (node.translation.size() == 3)
            to.position = Mirrored(Vector3(glm::make_vec3(node.translation.data())));
        if (node.rotation.size() == 4) {
            const std::vector<double>& q = node.rotation;
            to.rotation = Mirrored(Quaternion(glm::dquat(q[3], q[0], q[1], q[2])));
        }
        if (node.scale.size() == 3)
            to.scale = glm::make_vec3(node.scale.data());
        for (int child : node.children)
            AddNode(child, place, depth + 1);
    }

    static void SetPose(ModelData::Node& to, const Matrix4& pose) {
        Matrix4 matrix = Mirrored(pose);
        to.position = matrix[3];
        glm::mat3 turn(matrix);
        for (int i = 0; i < 3; ++i) {
            to.scale[i] = glm::length(turn[i]);
            turn[i] = Normalized(turn[i]);
        }
        if (glm::determinant(turn) < 0) {
            to.scale.x = -to.scale.x;
            turn[0] = -turn[0];
        }
        to.rotation = glm::quat_cast(turn);
    }

    void AddSkins() {
        for (size_t i = 0; i < m_from.nodes.size(); ++i) {
            const tinygltf::Node& node = m_from.nodes[i];
            if (node.skin >= 0 && node.mesh >= 0)
                AddSkin(At(m_from.skins, node.skin, "skin"), m_to.nodes[static_cast<size_t>(m_places[i])]);
        }
    }

    void AddSkin(const tinygltf::Skin& skin, ModelData::Node& to) {
        for (int joint : skin.joints)
            to.joints.push_back(At(m_places, joint, "node"));
        std::vector<Matrix4>& meshToJoint = m_to.meshes[static_cast<size_t>(to.mesh)].meshToJoint;
        meshToJoint.clear();
        if (skin.inverseBindMatrices >= 0) {
            Read(skin.inverseBindMatrices, [&](const float* v, int numbers) {
                if (numbers == 16)
                    meshToJoint.push_back(Mirrored(glm::make_mat4(v)));
            });
        }
        meshToJoint.resize(to.joints.size(), Matrix4(1));
    }

    void AddClip(const tinygltf::Animation& animation) {
        ModelData::Clip& to = m_to.clips.emplace_back();
        to.name = animation.name;
        for (const tinygltf::AnimationChannel& channel : animation.channels) {
            const tinygltf::AnimationSampler& sampler = At(animation.samplers, channel.sampler, "track");
            if (channel.target_path == "weights" || channel.target_node < 0)
                continue;
            ModelData::Track& track = to.tracks.emplace_back();
            track.node = At(m_places, channel.target_node, "node");
            track.target = channel.target_path == "rotation" ? ModelData::Target::Rotation
                           : channel.target_path == "scale"  ? ModelData::Target::Scale
                                                             : ModelData::Target::Position;
            track.steps = sampler.interpolation == "STEP";
            Read(sampler.input, [&](const float* v, int) { track.times.push_back(v[0]); });
            Read(sampler.output, [&](const float* v, int numbers) {
                track.values.emplace_back(v[0], v[1], v[2], numbers > 3 ? v[3] : 0);
            });
            if (sampler.interpolation == "CUBICSPLINE")
                KeepValuesOfSpline(track);
            if (track.times.empty() || track.values.size() != track.times.size() ||
                !std::is_sorted(track.times.begin(), track.times.end()))
                throw std::runtime_error("a clip has keys without values");
            for (Vector4& value : track.values) {
                if (track.target == ModelData::Target::Position)
                    value.x = -value.x;
                else if (track.target == ModelData::Target::Rotation)
                    value = {value.x, -value.y, -value.z, value.w};
            }
            to.length = std::max(to.length, track.times.back());
        }
        ReadExtras(animation.extras, to);
    }

    // Each key of a spline is a tangent, a value and a tangent.
    static void KeepValuesOfSpline(ModelData::Track& track) {
        std::vector<Vector4> values;
        for (size_t i = 1; i < track.values.size(); i += 3)
            values.push_back(track.values[i]);
        track.values = std::move(values);
    }

    static void ReadExtras(const tinygltf::Value& extras, ModelData::Clip& to) {
        if (!extras.IsObject())
            return;
        to.loop = extras.Has("loop") && extras.Get("loop").IsBool() && extras.Get("loop").Get<bool>();
        const tinygltf::Value& events = extras.Get("events");
        for (size_t i = 0; events.IsArray() && i < events.ArrayLen(); ++i) {
            const tinygltf::Value& event = events.Get(i);
            auto text = [&](const char* name) {
                return event.Get(name).IsString() ? event.Get(name).Get<std::string>() : std::string();
            };
            to.events.push_back(
                {static_cast<float>(event.Get("time").GetNumberAsDouble()), text("method"), text("argument")});
        }
    }

    void ReadExtras(const tinygltf::Value& extras) {
        if (!extras.IsObject())
            return;
        const tinygltf::Value& clips = extras.Get("clips");
        for (size_t i = 0; i < clips.ArrayLen(); ++i) {
            const tinygltf::Value& name = clips.Get(static_cast<int>(i));
            if (name.IsString())
                m_to.clipSources.push_back(name.Get<std::string>());
        }
        const tinygltf::Value& hangs = extras.Get("hangs");
        for (const std::string& node : hangs.Keys()) {
            if (hangs.Get(node).IsString())
                m_to.hung.push_back({node, hangs.Get(node).Get<std::string>()});
        }
        const tinygltf::Value& components = extras.Get("components");
        for (const std::string& name : components.Keys()) {
            const tinygltf::Value& fields = components.Get(name);
            ModelData::Component& component = m_to.components.emplace_back();
            component.name = name;
            for (const std::string& field : fields.Keys())
                component.fields.emplace_back(field, ToValue(fields.Get(field)));
        }
    }

    // A bool, a number, a text or a list of them.
    static Value ToValue(const tinygltf::Value& from) {
        if (!from.IsArray())
            return from.IsBool()     ? Value(from.Get<bool>())
                   : from.IsString() ? Value(from.Get<std::string>())
                   : from.IsNumber() ? Value(from.GetNumberAsDouble())
                                     : Value();
        std::vector<Value> list;
        for (size_t i = 0; i < from.ArrayLen(); ++i) {
            const tinygltf::Value& element = from.Get(static_cast<int>(i));
            list.push_back(element.IsArray() ? Value() : ToValue(element));
        }
        return list;
    }

    const tinygltf::Model& m_from;
    ModelData m_to;
    std::vector<int> m_places; // of the file's nodes in the model
};

bool LoadPicture(tinygltf::Image* image, int, std::string* error, std::string*, int, int, const unsigned char* bytes,
                 int size, void*) {
    std::optional<Picture> picture = ReadPng({bytes, static_cast<size_t>(size)}, image->name + image->uri);
    if (!picture) {
        *error += "a picture is no PNG";
        return false;
    }
    image->width = picture->width;
    image->height = picture->height;
    image->component = 4;
    image->bits = 8;
    image->pixel_type = TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE;
    image->image = std::move(picture->pixels);
    return true;
}

} // namespace

std::optional<ModelData> ReadGltf(std::span<const uint8_t> bytes, std::string_view source, const std::string& folder) {
    tinygltf::TinyGLTF reader;
    reader.SetImageLoader(LoadPicture, nullptr);
    if (folder.empty())
        reader.SetFsCallbacks({});
    tinygltf::Model model;
    std::string error, warning;
    auto size = static_cast<unsigned>(bytes.size());
    bool isBinary = bytes.size() > 4 && std::memcmp(bytes.data(), "glTF", 4) == 0;
    try {
        bool read = isBinary ? reader.LoadBinaryFromMemory(&model, &error, &warning, bytes.data(), size, folder)
                             : reader.LoadASCIIFromString(&model, &error, &warning,
                                                          reinterpret_cast<const char*>(bytes.data()), size, folder);
        if (read)
            return Converter(model).Run();
    } catch (const std::exception& failure) {
        error = failure.what();
    }
    LogError("{} is no model: {}", source, error);
    return std::nullopt;
}

std::optional<ModelData> ReadGltfFile(const std::string& path) {
    if (std::optional<std::vector<uint8_t>> bytes = Files::Read(path))
        return ReadGltf(*bytes, path, std::filesystem::absolute(path).parent_path().string());
    LogError("there is no model {}", path);
    return std::nullopt;
}

} // namespace engine
