#pragma once

#include <memory>
#include <vector>

namespace Tools::Panels {

// One page of the developers' window. It works on the running game, which is loaded whenever it is called.
class Panel {
 public:
  virtual ~Panel() = default;

  virtual const char* Title() const = 0;
  // In each frame in which it is open.
  virtual void Draw() = 0;
  // In each frame, open or not: for what it shows over the picture or measures.
  virtual void Step() {}
};

// In the order in which they stand in the window.
std::vector<std::unique_ptr<Panel>> MakePanels();

}  // namespace Tools::Panels
