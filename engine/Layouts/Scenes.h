#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/Sole.h"

namespace Engine {

class LayoutBuilder;

// The scenes, of which one is open: "Game" is the layout "Scenes/Game", whose children become roots. A scene
// replaces the open one at the start of a frame, and all roots go but those that survive scenes.
class Scenes : public Sole<Scenes> {
 public:
  static constexpr int NoScene = -1;

  // In the order of their indexes.
  explicit Scenes(std::vector<std::string> names);
  ~Scenes();

  int ActiveIndex() const { return _activeIndex; }
  bool IsLoading() const { return _builder != nullptr; }
  // From 0 to 1, and 1 while nothing is loading.
  float Progress() const;

  // Both take the place of a load that is under way, and throw for an unknown scene.
  // The scene is there in the next frame.
  void Load(int index);
  // Builds a part in each frame, while the open scene runs on.
  void LoadAsync(std::string_view name);

  void Advance();

 private:
  void Begin(int index, int elementsPerFrame);

  std::vector<std::string> _names;
  std::unique_ptr<LayoutBuilder> _builder;
  int _activeIndex = NoScene;
  int _loadingIndex = NoScene;
  int _elementsPerFrame = 0;
};

}  // namespace Engine
