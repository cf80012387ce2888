#pragma once

#include <pugixml.hpp>
#include <span>
#include <string>
#include <string_view>

namespace Engine {

// A parsed XML file that can say where it is wrong. Every failure throws as "name:line: reason".
class XmlFile {
 public:
  XmlFile(std::string name, std::string text);

  pugi::xml_node Root() const { return _document.document_element(); }

  // "name:line"
  std::string Place(pugi::xml_node element) const { return PlaceAt(element.offset_debug()); }
  // Reads an attribute of exactly that many numbers, separated by blanks.
  void ReadNumbers(pugi::xml_node element, const char* attribute, std::span<float> numbers) const;

  [[noreturn]] void Fail(pugi::xml_node element, std::string_view reason) const;

 private:
  std::string PlaceAt(std::ptrdiff_t offset) const;
  [[noreturn]] void FailAt(std::ptrdiff_t offset, std::string_view reason) const;

  std::string _name;
  std::string _text;
  pugi::xml_document _document;
};

}  // namespace Engine
