#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/StringMap.h"
#include "engine/Forward.h"
#include "engine/Storage/XmlFile.h"

namespace Engine {

// One use of a layout file: what its parameters stand for and what its ids name.
struct LayoutScope {
  struct Named {
    SceneObject* Object = nullptr;
    // Where the object is the root of a fragment.
    const LayoutScope* Inner = nullptr;
  };

  // An id, or ids joined by "/" that lead into fragments. Throws when there is no such element.
  const Named& Find(std::string_view path) const;

  const XmlFile* File = nullptr;
  const LayoutScope* Outer = nullptr;
  StringMap<std::string> Parameters;
  StringMap<Named> Ids;
};

// An element of a layout file as one use of that file sees it.
class LayoutElement {
 public:
  struct Attribute {
    std::string_view Name;
    std::string Text;
  };

  LayoutElement(pugi::xml_node node, LayoutScope& scope) : _node(node), _scope(&scope) {}

  std::string_view Name() const { return _node.name(); }
  LayoutScope& Scope() const { return *_scope; }
  // With parameters filled in. An attribute that an empty parameter leaves empty is absent.
  std::vector<Attribute> Attributes() const;
  std::optional<std::string> Find(const char* attribute) const;
  // Throws when it is absent.
  std::string Require(const char* attribute) const;
  std::vector<LayoutElement> Children() const;
  // "file:line", as a failure boundary asks for it.
  auto Place() const {
    return [this] { return _scope->File->Place(_node); };
  }

 private:
  std::optional<std::string> TextOf(pugi::xml_attribute attribute) const;

  pugi::xml_node _node;
  LayoutScope* _scope;
};

}  // namespace Engine
