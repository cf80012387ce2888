/*
 * Builds the programs that draw quads, out of shader text pieced together here. The constructor
 * compiles the shared vertex shader and one fragment shader, each with an optional addition, fixes
 * the attribute numbers and links; a failure to compile or link throws. The vertex shader maps the
 * view to clip space and passes tint and effects on to the fragment shader.
 */
#include "engine/Graphics/ShaderProgram.h"

#include <GLES2/gl2.h>

#include <stdexcept>
#include <string>

namespace Engine {
namespace {

// Colours leave multiplied by their opacity, so adding light is only a matter of reporting no opacity.
constexpr const char* VertexSource = R"(
  uniform vec4 view;
  attribute vec2 position, coordinates;
  attribute vec4 tint, effects;
  varying vec2 at;
  varying vec4 color;
  varying vec3 greyAndEdge;
  void main() {
    at = coordinates;
    color = vec4(tint.rgb, 1.0 - effects.y) * tint.a;
    greyAndEdge = effects.xzw;
    gl_Position = vec4((position - view.xy) * view.zw, 0.0, 1.0);
  })";

// Medium precision cannot tell the pixels of a large atlas apart.
constexpr const char* FragmentPreamble = R"(
  precision mediump float;
  uniform sampler2D page;
  #ifdef GL_FRAGMENT_PRECISION_HIGH
  varying highp vec2 at;
  #else
  varying vec2 at;
  #endif
  varying vec4 color;
  varying vec3 greyAndEdge;)";

// With greyAndEdge.y at 1 only the opacity of the page's pixel counts, so the shape is filled with
// the tint; greyAndEdge.x then fades the result to grey.
constexpr const char* SpriteSource = R"(
  void main() {
    vec4 source = texture2D(page, at);
    vec4 pixel = mix(source, source.aaaa, greyAndEdge.y) * color;
    float grey = dot(pixel.rgb, vec3(0.299, 0.587, 0.114));
    gl_FragColor = vec4(mix(pixel.rgb, vec3(grey), greyAndEdge.x), pixel.a);
  })";

// Cover rises across an edge around the level greyAndEdge.y: with 0.5 there and 0.1 in z, an alpha
// of 0.4 gives none, 0.5 a half and 0.6 full cover.
constexpr const char* GlyphSource = R"(
  void main() {
    float inside = texture2D(page, at).a - greyAndEdge.y;
    gl_FragColor = color * clamp(0.5 + 0.5 * inside / greyAndEdge.z, 0.0, 1.0);
  })";

// The macro renames the first main to plainMain and ends before the addition, whose own main can
// then call it.
std::string Extended(const std::string& source, const char* addition) {
  return addition ? "#define main plainMain\n" + source + "\n#undef main\n" + addition : source;
}

void Attach(GLuint program, GLenum kind, const std::string& source) {
  const GLuint shader = glCreateShader(kind);
  const char* text = source.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  GLint compiled = GL_FALSE;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
  char reason[1024] = "";
  glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
  glAttachShader(program, shader);
  // Only marks it: the shader lives on while it is attached to the program.
  glDeleteShader(shader);
  if (!compiled) throw std::runtime_error(std::string("cannot compile a shader: ") + reason);
}

}  // namespace

ShaderProgram ShaderProgram::ForSprites(const Addition& addition) {
  return ShaderProgram(SpriteSource, addition);
}

ShaderProgram ShaderProgram::ForGlyphs(const Addition& addition) {
  return ShaderProgram(GlyphSource, addition);
}

ShaderProgram::ShaderProgram(const char* fragmentSource, const Addition& addition)
    : _name(glCreateProgram()) {
  Attach(_name, GL_VERTEX_SHADER, Extended(VertexSource, addition.Vertex));
  Attach(_name, GL_FRAGMENT_SHADER,
         Extended(std::string(FragmentPreamble) + fragmentSource, addition.Fragment));
  // The numbers take effect at linking, so they are set before it. All programs share them, which
  // lets the renderer's vertex pointers serve each one.
  glBindAttribLocation(_name, Position, "position");
  glBindAttribLocation(_name, Coordinates, "coordinates");
  glBindAttribLocation(_name, Tint, "tint");
  glBindAttribLocation(_name, Effects, "effects");
  glLinkProgram(_name);
  GLint linked = GL_FALSE;
  glGetProgramiv(_name, GL_LINK_STATUS, &linked);
  if (!linked) throw std::runtime_error("cannot link a shader program");
  _viewUniform = Uniform("view");
}

ShaderProgram::~ShaderProgram() { glDeleteProgram(_name); }

int ShaderProgram::Uniform(const char* name) const { return glGetUniformLocation(_name, name); }

void ShaderProgram::Use() const { glUseProgram(_name); }

void ShaderProgram::SetView(const Rect& view) const {
  // A view from 0 to 200 has its center at 100 and the factor 0.01, so 200 lands at 1, the edge of
  // the screen.
  const Vector2 center = view.PointAt({0.5f, 0.5f});
  Use();
  glUniform4f(_viewUniform, center.X, center.Y, 2 / view.Width(), 2 / view.Height());
}

}  // namespace Engine
