#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/Core/StringMap.h"
#include "game/Core/Singleton.h"

namespace Tovra {

// The pictures that a configuration names and the game does not have: they come from the server's catalogue.
// Each is asked for once a run. AssetManager finds it from then on, and GameEvents::OnPictureArrived tells
// whoever shows something else in its place.
class RemotePictures final : public Singleton<RemotePictures> {
 public:
  using Take = std::function<void(const Engine::Sprite*)>;

  // Each is kept until the game ends, so no document may fill the memory with them.
  static constexpr std::size_t MostPictures = 64;

  // The callback gets none for a picture that cannot be had. What is known already is answered at once.
  static void Request(std::string_view name, Take take = {});
  static bool IsRequested(std::string_view name);

 private:
  struct Picture {
    bool IsOver = false;
    std::vector<Take> Waiting;
  };

  Engine::Routine<> Fetch(std::string name);

  Engine::StringMap<Picture> _pictures;
};

}  // namespace Tovra
