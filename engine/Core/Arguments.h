#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Math/Edges.h"
#include "engine/Math/Pixels.h"

namespace Engine {

// A command line from which a program takes what it knows: options first, then the words that remain.
// Whatever is malformed throws, with a message for the person who typed it.
class Arguments {
 public:
  explicit Arguments(std::vector<std::string> words) : _words(std::move(words)) {}

  bool IsEmpty() const { return _words.empty(); }

  bool TakeFlag(std::string_view name);
  std::optional<std::string> TakeText(std::string_view name);
  std::optional<double> TakeNumber(std::string_view name);
  // Written as 1920x1080.
  std::optional<PixelSize> TakeSize(std::string_view name);
  // Written as left,bottom,right,top.
  std::optional<Edges> TakeEdges(std::string_view name);
  std::string TakeWord(std::string_view meaning);
  // For somebody else who takes them apart.
  std::vector<std::string> TakeRest() { return std::exchange(_words, {}); }
  void ExpectEnd() const;

 private:
  std::vector<std::string> _words;
};

// The outermost failure boundary: runs a program's body and turns a failure into a message and an exit code.
int RunProgram(int count, char** words, void (*body)(Arguments&));

}  // namespace Engine
