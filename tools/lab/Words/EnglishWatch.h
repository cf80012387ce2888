#pragma once

#include <set>
#include <string>
#include <string_view>
#include <unordered_set>

#include "engine/Core/Mortal.h"
#include "engine/Forward.h"

namespace Tools::Lab {

// While it lives, every game that is run speaks the marked language. Each place that shows English, or
// several texts glued together, is printed once.
class EnglishWatch {
 public:
  EnglishWatch();
  ~EnglishWatch();

  // Throws if there was any.
  void ExpectNothing() const;

 private:
  void Look();
  void LookAt(const Engine::Label& label);

  Engine::Lifetime _lifetime;
  int _frame = 0;
  // Of towns and people, in the configuration of that number.
  std::unordered_set<std::string> _names;
  int _configuration = 0;
  std::unordered_set<std::string> _fineTexts;
  // Neighbours in a list count as one.
  std::set<std::string> _places;
};

}  // namespace Tools::Lab
