#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "engine/Forward.h"
#include "game/Forward.h"

namespace Tovra {
class Popup;
}

namespace Tools::Lab {

// What is wrong with screens: each fault once, however often it is met.
class ScreenFaults {
 public:
  // Prints them, and throws if there are any.
  void Report() const;

  void Note(std::string fault) { _faults.insert(std::move(fault)); }
  // As the screen stands there now.
  void LookFor(const Tovra::Popup& screen);

 private:
  struct SmallText {
    float Size = 0;
    std::string Text;
  };

  std::vector<std::string> All() const;
  void MeasureLetters(const Engine::Label& label);

  std::set<std::string> _faults;
  // By the label's path: its smallest.
  std::map<std::string, SmallText> _smallTexts;
};

}  // namespace Tools::Lab
