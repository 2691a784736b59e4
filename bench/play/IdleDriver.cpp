// A graphics driver that draws nothing, so that only the client's own time counts. Being part of the program, these
// functions take the place of the library's. All others of OpenGL do nothing by themselves while there is no context.
#include <algorithm>

#define EGL_EGLEXT_PROTOTYPES
#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>

namespace {

int g_something;

void MakeNames(GLsizei count, GLuint* names) {
    static GLuint last = 0;
    std::generate_n(names, count, [] { return ++last; });
}

} // namespace

extern "C" {

EGLDisplay eglGetPlatformDisplay(EGLenum, void*, const EGLAttrib*) {
    return &g_something;
}
EGLBoolean eglInitialize(EGLDisplay, EGLint*, EGLint*) {
    return EGL_TRUE;
}
EGLBoolean eglBindAPI(EGLenum) {
    return EGL_TRUE;
}
EGLBoolean eglChooseConfig(EGLDisplay, const EGLint*, EGLConfig* configs, EGLint, EGLint* count) {
    *configs = &g_something;
    *count = 1;
    return EGL_TRUE;
}
EGLContext eglCreateContext(EGLDisplay, EGLConfig, EGLContext, const EGLint*) {
    return &g_something;
}
EGLBoolean eglMakeCurrent(EGLDisplay, EGLSurface, EGLSurface, EGLContext) {
    return EGL_TRUE;
}
EGLBoolean eglDestroyContext(EGLDisplay, EGLContext) {
    return EGL_TRUE;
}

const GLubyte* glGetString(GLenum name) {
    return reinterpret_cast<const GLubyte*>(name == GL_VERSION ? "OpenGL ES 3.0" : "");
}
void glGenTextures(GLsizei count, GLuint* names) {
    MakeNames(count, names);
}
void glGenBuffers(GLsizei count, GLuint* names) {
    MakeNames(count, names);
}
void glGenFramebuffers(GLsizei count, GLuint* names) {
    MakeNames(count, names);
}
void glGenRenderbuffers(GLsizei count, GLuint* names) {
    MakeNames(count, names);
}
void glGenVertexArrays(GLsizei count, GLuint* names) {
    MakeNames(count, names);
}
GLuint glCreateShader(GLenum) {
    return 1;
}
GLuint glCreateProgram() {
    return 1;
}
void glGetShaderiv(GLuint, GLenum, GLint* value) {
    *value = GL_TRUE;
}
void glGetProgramiv(GLuint, GLenum, GLint* value) {
    *value = GL_TRUE;
}
void glGetIntegerv(GLenum, GLint* value) {
    *value = 0;
}

} // extern "C"
