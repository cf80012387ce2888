#pragma once

#include <memory>
#include <string_view>

#include "engine/Core/Ref.h"
#include "engine/Core/Sole.h"
#include "engine/Core/StringMap.h"
#include "engine/Forward.h"

namespace Engine {

class XmlFile;

// The layout files by name: "Kit/Toast" is "layouts/Kit/Toast.xml". Each is built once, into a template that
// stands outside the tree and from which copies are made.
class Layouts : public Sole<Layouts> {
 public:
  explicit Layouts(const Resources& resources);
  ~Layouts();

  // None when there is no such file.
  Ref<SceneObject> Find(std::string_view name);
  // A missing or unreadable file is reported once and gives the stand-in picture.
  SceneObject& Template(std::string_view name);
  // Throws when the file is missing or no XML.
  const XmlFile& File(std::string_view name);

  // For layouts that a program writes: the text stands in for the file of that name. Throws when it is no
  // XML.
  void Define(std::string_view name, std::string text);
  // Drops the text and destroys the template. Copies of it stay.
  void Forget(std::string_view name);
  static SceneObject& Instantiate(std::string_view name, SceneObject& parent);

 private:
  const Resources& _resources;
  StringMap<std::unique_ptr<XmlFile>> _files;
  // Null while it is being built.
  StringMap<std::unique_ptr<SceneObject>> _templates;
};

}  // namespace Engine
