#include "engine/Layouts/Layouts.h"

#include <stdexcept>

#include "engine/Layouts/LayoutBuilder.h"
#include "engine/Scene/Copy.h"
#include "engine/Storage/Resources.h"

namespace Engine {
namespace {

std::string FileName(std::string_view name) { return "layouts/" + std::string(name) + ".xml"; }

}  // namespace

Layouts::Layouts(const Resources& resources) : _resources(resources) {}

Layouts::~Layouts() = default;

Ref<SceneObject> Layouts::Find(std::string_view name) {
  const bool isKnown = _files.contains(name) || _resources.Has(FileName(name));
  return isKnown ? &Template(name) : nullptr;
}

SceneObject& Layouts::Template(std::string_view name) {
  if (const auto found = _templates.find(name); found != _templates.end()) {
    if (!found->second) throw std::runtime_error("the layout " + found->first + " refers to itself");
    return *found->second;
  }
  std::unique_ptr<SceneObject>& made = _templates[std::string(name)];
  made = LayoutBuilder(name).Finish();
  return *made;
}

const XmlFile& Layouts::File(std::string_view name) {
  if (!_files.contains(name)) Define(name, _resources.Read(FileName(name)));
  return *_files.find(name)->second;
}

void Layouts::Define(std::string_view name, std::string text) {
  if (_files.contains(name)) throw std::logic_error("there is a layout " + std::string(name) + " already");
  _files.emplace(name, std::make_unique<XmlFile>(FileName(name), std::move(text)));
}

void Layouts::Forget(std::string_view name) {
  _templates.erase(std::string(name));
  _files.erase(std::string(name));
}

SceneObject& Layouts::Instantiate(std::string_view name, SceneObject& parent) {
  return Engine::Instantiate(Current().Template(name), parent);
}

}  // namespace Engine
