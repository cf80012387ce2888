#pragma once

#include <string>

#include "engine/Core/Mortal.h"
#include "engine/Forward.h"

namespace Tools::Lab {

// What has answered a tap since this was made: a button or something on the floor. What only closes a screen
// or leads on in a lesson costs nothing, and does not count.
class AnsweredTaps {
 public:
  AnsweredTaps();

  // Empty while nothing has.
  const std::string& Last() const { return _last; }

 private:
  void Note(const Engine::SceneObject& object);

  Engine::Lifetime _listening;
  std::string _last;
};

}  // namespace Tools::Lab
