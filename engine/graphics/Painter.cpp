#include "engine/graphics/Painter.h"

#include <algorithm>
#include <utility>

#include <GLES3/gl3.h>
#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtc/type_ptr.hpp>

#include "engine/graphics/meshes/Mesh.h"
#include "engine/objects/Frame.h"

namespace engine {

namespace {

// What all painters share and the display owns.
struct Shared {
    GLuint white = 0;
    GLuint rows = 0;
    size_t rowsUploaded = 0;
};

Shared g_shared;
std::vector<Vector4> g_rows;
uint32_t g_drawingNumber = 1;
std::unique_ptr<RectangleBuffer> g_moment;

// OpenGL demands that parts of a buffer begin at such multiples; no device asks for more.
constexpr size_t rowAlignment = 256 / sizeof(Vector4);

// For rectangles that are drawn once.
RectangleBuffer& Moment() {
    if (!g_moment)
        g_moment = std::make_unique<RectangleBuffer>();
    return *g_moment;
}

GLuint White() {
    if (!g_shared.white) {
        glGenTextures(1, &g_shared.white);
        glBindTexture(GL_TEXTURE_2D, g_shared.white);
        const uint32_t pixel = 0xffffffff;
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, &pixel);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    }
    return g_shared.white;
}

} // namespace

Painter::Painter(RenderTexture& target, const View& view)
    : m_view(view), m_targetSize(target.Width(), target.Height()) {
    target.BeginDrawing();
    glViewport(0, 0, target.Width(), target.Height());
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDisable(GL_BLEND);
    // Front faces are clockwise in our left-handed space.
    glFrontFace(GL_CW);
    // What a mesh doesn't bring.
    glVertexAttrib3f(1, 0, 1, 0);
    glVertexAttrib2f(2, 0, 0);
    glVertexAttrib4f(3, 1, 1, 1, 1);
    glVertexAttrib2f(4, 0, 0);
    UploadRows();
}

void Painter::ClearColor(const Color& color) {
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT);
    ClearDepth();
}

void Painter::ClearDepth() {
    glDepthMask(GL_TRUE);
    glClear(GL_DEPTH_BUFFER_BIT);
}

std::span<Vector4> Painter::TakeRows(int count, int& first) {
    size_t begin = (g_rows.size() + rowAlignment - 1) / rowAlignment * rowAlignment;
    g_rows.resize(begin + static_cast<size_t>(std::min(count, mostRows)));
    first = static_cast<int>(begin);
    return std::span(g_rows).subspan(begin);
}

std::span<const Vector4> Painter::Rows(int first, int count) {
    return std::span(g_rows).subspan(static_cast<size_t>(first), static_cast<size_t>(count));
}

void Painter::WriteMatrix(const Matrix4& matrix, std::span<Vector4> rows) {
    for (int row = 0; row < 3; ++row)
        rows[static_cast<size_t>(row)] = {matrix[0][row], matrix[1][row], matrix[2][row], matrix[3][row]};
}

void Painter::ForgetRows() {
    g_rows.clear();
    g_shared.rowsUploaded = 0;
    ++g_drawingNumber;
}

uint32_t Painter::DrawingNumber() {
    return g_drawingNumber;
}

void Painter::UploadRows() {
    if (g_rows.size() == g_shared.rowsUploaded)
        return;
    if (!g_shared.rows)
        glGenBuffers(1, &g_shared.rows);
    glBindBuffer(GL_UNIFORM_BUFFER, g_shared.rows);
    // The last call, too, must have room for the most rows behind its first one.
    size_t size = (g_rows.size() + mostRows) * sizeof(Vector4);
    glBufferData(GL_UNIFORM_BUFFER, static_cast<GLsizeiptr>(size), nullptr, GL_STREAM_DRAW);
    glBufferSubData(GL_UNIFORM_BUFFER, 0, static_cast<GLsizeiptr>(g_rows.size() * sizeof(Vector4)), g_rows.data());
    g_shared.rowsUploaded = g_rows.size();
}

bool Painter::Blends(const Material& material) {
    const Shader* shader = material.GetShader();
    return shader && (shader->Source().blend != ShaderBlend::Solid || material.MainColor().a < 1);
}

bool Painter::Use(const Material& material, uint32_t uses, Texture* mainTexture, bool isFaded) {
    DrawWaiting();
    Shader* shader = material.GetShader();
    if (!shader)
        return false;
    std::unique_ptr<Program>& program = shader->m_programs[uses];
    if (!program)
        program = std::make_unique<Program>(shader->Source(), shader->m_ids, uses);
    if (!program->handle)
        return false;
    bool sameProgram = program.get() == m_program;
    if (sameProgram && &material == m_material && mainTexture == m_mainTexture && isFaded == m_isFaded)
        return true;
    if (!sameProgram) {
        m_program = program.get();
        glUseProgram(program->handle);
        glUniformMatrix4fv(program->viewProjection, 1, GL_FALSE, glm::value_ptr(m_view.both));
        glUniform3fv(program->eye, 1, glm::value_ptr(m_view.eye));
        // Starts again every hour, since a float can't tell the frames of a long day apart.
        glUniform1f(program->time, static_cast<float>(std::fmod(Frame::Time(), 3600)));
        if (program->sunColor >= 0) {
            Light::Values light = m_light ? *m_light : Light::Now();
            glUniform3fv(program->sunDirection, 1, glm::value_ptr(light.direction));
            glUniform3fv(program->sunColor, 1, glm::value_ptr(light.color));
            glUniform3fv(program->ambient, 1, glm::value_ptr(light.ambient));
        }
    }
    SetMaterial(*program, material, mainTexture);
    SetBlending(material, isFaded);
    m_isFaded = isFaded;
    m_material = &material;
    m_mainTexture = mainTexture;
    return true;
}

void Painter::SetMaterial(const Program& program, const Material& material, Texture* mainTexture) {
    static const int mainTextureId = Shader::PropertyId("_MainTex");
    for (const Program::Uniform& uniform : program.uniforms) {
        const Material::Property* property = material.Find(uniform.property);
        if (uniform.kind != ShaderProperty::Kind::Texture) {
            Vector4 value = property ? property->value : material.GetShader()->Property(uniform.property)->value;
            if (uniform.kind == ShaderProperty::Kind::Number)
                glUniform1f(uniform.place, value.x);
            else
                glUniform4fv(uniform.place, 1, glm::value_ptr(value));
            continue;
        }
        Texture* texture = property ? property->texture.Get() : nullptr;
        if (mainTexture && uniform.property == mainTextureId)
            texture = mainTexture;
        glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(uniform.unit));
        GLuint handle = texture ? texture->Handle() : 0;
        glBindTexture(GL_TEXTURE_2D, handle ? handle : White());
        glUniform1i(uniform.place, uniform.unit);
        glUniform4fv(uniform.scaleOffsetPlace, 1,
                     glm::value_ptr(property ? property->scaleOffset : Vector4(1, 1, 0, 0)));
    }
    glActiveTexture(GL_TEXTURE0);
}

void Painter::SetBlending(const Material& material, bool isFaded) {
    const ShaderSource& source = material.GetShader()->Source();
    auto set = [](GLenum what, bool on) { on ? glEnable(what) : glDisable(what); };
    set(GL_BLEND, isFaded || Blends(material));
    set(GL_DEPTH_TEST, source.depth != ShaderDepth::None);
    glDepthMask(source.depth == ShaderDepth::Solid);
    glDepthFunc(source.depth == ShaderDepth::Behind ? GL_GREATER : GL_LEQUAL);
    set(GL_CULL_FACE, !source.twoSided);
}

void Painter::SetPlace(const Matrix4& toWorld, const Color& tint) {
    glUniformMatrix4fv(m_program->model, 1, GL_FALSE, glm::value_ptr(toWorld));
    glUniform4f(m_program->tint, tint.r, tint.g, tint.b, tint.a);
}

// A mirrored object shows its triangles the other way round.
void Painter::SetTurned(const Matrix4& toWorld) {
    glCullFace(glm::determinant(glm::mat3(toWorld)) < 0 ? GL_FRONT : GL_BACK);
}

void Painter::DrawMesh(const Mesh& mesh, int part, const Matrix4& toWorld, const Material& material,
                       const Extras& extras) {
    bool isJointed = extras.isJointed;
    bool areMany = extras.count > 1;
    uint32_t lit = mesh.Data().lightMapCoordinates.empty() ? CornerLitGeometry : LightMappedGeometry;
    uint32_t uses = (isJointed ? JointedGeometry : 0u) | (areMany ? ManyGeometry : 0u) | (extras.lightMap ? lit : 0u);
    if (!Use(material, uses, nullptr, extras.isFaded))
        return;
    if (isJointed || areMany)
        glBindBufferRange(GL_UNIFORM_BUFFER, 0, g_shared.rows,
                          static_cast<GLintptr>(static_cast<size_t>(extras.firstRow) * sizeof(Vector4)),
                          mostRows * sizeof(Vector4));
    SetPlace(toWorld, extras.color);
    SetTurned(toWorld);
    if (extras.lightMap) {
        glActiveTexture(GL_TEXTURE0 + Program::lightMapUnit);
        glBindTexture(GL_TEXTURE_2D, extras.lightMap->Handle());
        glActiveTexture(GL_TEXTURE0);
        glUniform1i(m_program->lightMap, Program::lightMapUnit);
        glUniform4fv(m_program->lightMapPlace, 1, glm::value_ptr(extras.lightMapPlace));
    }
    if (isJointed || areMany)
        glUniform1i(m_program->rowsOfEach,
                    isJointed ? static_cast<int>(mesh.Data().meshToJoint.size()) * 3 + paintRows : placeRows);
    auto [begin, count] = mesh.Bind(part);
    auto* start = reinterpret_cast<const void*>(begin * sizeof(uint32_t));
    if (!areMany) {
        glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT, start);
        return;
    }
    glDrawElementsInstanced(GL_TRIANGLES, count, GL_UNSIGNED_INT, start, extras.count);
}

void Painter::DrawBatch(const Batch& batch, const Material& material) {
    if (!batch.RectangleCount() || !Use(material, batch.clip ? ClippedGeometry : PlainGeometry, batch.texture.Get()))
        return;
    SetPlace(batch.toWorld, {1, 1, 1, batch.alpha});
    if (batch.clip) {
        glUniform4f(m_program->clip, batch.clip->center.x, batch.clip->center.y, batch.clip->size.x / 2,
                    batch.clip->size.y / 2);
        glUniform2f(m_program->clipSoftness, batch.clip->softness.x, batch.clip->softness.y);
    }
    batch.m_rectangles.Draw();
}

void Painter::DrawRectangles(std::span<const BatchVertex> corners, const Material& material) {
    if (&material != m_waitingMaterial)
        DrawWaiting();
    m_waitingMaterial = &material;
    m_waiting.insert(m_waiting.end(), corners.begin(), corners.end());
}

void Painter::DrawWaiting() {
    if (m_waiting.empty())
        return;
    std::vector<BatchVertex> corners = std::exchange(m_waiting, {});
    if (!Use(*m_waitingMaterial, PlainGeometry))
        return;
    SetPlace(Matrix4(1));
    Moment().Fill(corners);
    Moment().Draw();
}

void Painter::DrawPicture(Texture& texture, const Vector2& position, const Vector2& size, const Color& color,
                          const Material& material) {
    if (!Use(material, PlainGeometry, &texture))
        return;
    Matrix4 pixels = glm::orthoRH_NO(0.0f, m_targetSize.x, 0.0f, m_targetSize.y, -1.0f, 1.0f);
    glUniformMatrix4fv(m_program->viewProjection, 1, GL_FALSE, glm::value_ptr(pixels));
    SetPlace(Matrix4(1));
    BatchVertex corners[4];
    for (int i = 0; i < 4; ++i) {
        Vector2 corner(i == 2 || i == 3, i == 1 || i == 2);
        corners[i] = {Vector3(position + size * corner, 0), corner, {}};
        corners[i].SetColor(color);
    }
    Moment().Fill(corners);
    Moment().Draw();
    m_program = nullptr; // the next one needs the view again
}

void Painter::Close() {
    glDeleteTextures(1, &g_shared.white);
    glDeleteBuffers(1, &g_shared.rows);
    g_shared = {};
    g_moment.reset();
    RectangleBuffer::Close();
    Shader::DropPrograms();
}

} // namespace engine
