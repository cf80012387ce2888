#pragma once

#include <cstdint>
#include <vector>

#include "engine/Clips/Channel.h"

namespace Engine {

// All that the clips of one player drive. They share the channels, and so agree on the rest pose.
class Pose {
 public:
  // What becomes of properties that an earlier clip drove and the present one does not.
  enum class Others { Stay, ReturnToRest };

  // It allocates only the first time that it meets a clip. Without a clip nothing is driven.
  void Select(const Clip* clip, Others others);
  // The weight is how far the fade from the pose at the last Select has come.
  void Show(SceneObject& root, float time, float weight);

 private:
  struct BoundClip {
    const Clip* clip = nullptr;
    // The channel of each track.
    std::vector<std::size_t> Channels;
  };

  std::size_t Bind(const Clip* clip);

  std::vector<Channel> _channels;
  std::vector<BoundClip> _bound;
  std::size_t _selected = 0;
  std::vector<std::size_t> _returning;
  // Showing can run game code, which may pose anew; the older pass then gives way.
  std::uint32_t _pass = 0;
};

}  // namespace Engine
