#include "engine/Layouts/LayoutElement.h"

#include <stdexcept>

namespace Engine {

const LayoutScope::Named& LayoutScope::Find(std::string_view path) const {
  const std::size_t slash = path.find('/');
  const auto found = Ids.find(path.substr(0, slash));
  if (found != Ids.end() && slash == std::string_view::npos) return found->second;
  if (found != Ids.end() && found->second.Inner) return found->second.Inner->Find(path.substr(slash + 1));
  throw std::runtime_error("no element has the id " + std::string(path));
}

std::vector<LayoutElement::Attribute> LayoutElement::Attributes() const {
  std::vector<Attribute> attributes;
  for (const pugi::xml_attribute attribute : _node.attributes()) {
    if (auto text = TextOf(attribute)) attributes.push_back({attribute.name(), std::move(*text)});
  }
  return attributes;
}

std::optional<std::string> LayoutElement::Find(const char* attribute) const {
  const pugi::xml_attribute found = _node.attribute(attribute);
  return found ? TextOf(found) : std::nullopt;
}

std::string LayoutElement::Require(const char* attribute) const {
  if (auto text = Find(attribute)) return *text;
  throw std::runtime_error(std::string(Name()) + " needs the attribute " + attribute);
}

std::vector<LayoutElement> LayoutElement::Children() const {
  std::vector<LayoutElement> children;
  for (const pugi::xml_node child : _node.children()) {
    if (child.type() == pugi::node_element) children.emplace_back(child, *_scope);
  }
  return children;
}

std::optional<std::string> LayoutElement::TextOf(pugi::xml_attribute attribute) const {
  std::string_view rest = attribute.value();
  if (rest.empty()) return std::string();
  std::string text;
  for (std::size_t close = rest.find('}'); close != std::string_view::npos; close = rest.find('}')) {
    // Braces around anything but a parameter stay, as in the format text "{0}".
    const std::size_t open = rest.rfind('{', close);
    const auto& parameters = _scope->Parameters;
    const auto parameter =
        open < close ? parameters.find(rest.substr(open + 1, close - open - 1)) : parameters.end();
    if (parameter == parameters.end()) {
      text += rest.substr(0, close + 1);
    } else {
      text.append(rest.substr(0, open)).append(parameter->second);
    }
    rest.remove_prefix(close + 1);
  }
  text += rest;
  return text.empty() ? std::nullopt : std::optional(std::move(text));
}

}  // namespace Engine
