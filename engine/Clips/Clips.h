#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/Ref.h"
#include "engine/Core/Sole.h"
#include "engine/Core/StringMap.h"
#include "engine/Forward.h"

namespace Engine {

// The clips by name, and all that are playing: "Kit/Spin" is "clips/Kit/Spin.xml". A clip keeps its address.
class Clips : public Sole<Clips> {
 public:
  explicit Clips(const Resources& resources);
  ~Clips();

  // A missing or unreadable file is reported once and gives none, as does the empty name without a report.
  const Clip* Find(std::string_view name);
  // For clips that a program writes: the text stands in for the file of that name. Throws when it is no clip.
  void Define(std::string_view name, std::string text);
  // For a fault that every frame or every copy would meet again.
  void ReportOnce(std::string message);

  void Advance();

 private:
  friend class ClipDriver;

  const Resources& _resources;
  // Null for one that could not be read.
  StringMap<std::unique_ptr<Clip>> _clips;
  std::set<std::string> _reported;
  std::vector<Ref<ClipDriver>> _busy;
};

}  // namespace Engine
