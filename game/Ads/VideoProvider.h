#pragma once

#include <functional>
#include <string_view>

namespace Tovra {

// Where rewarded videos come from. It is not trusted to answer, nor to answer only once. The one in use
// is registered as a Service.
class VideoProvider {
 public:
  using Answer = std::function<void(bool wasWatched)>;

  virtual ~VideoProvider() = default;

  virtual bool HasVideo() const = 0;
  virtual void Show(std::string_view placement, Answer answer) = 0;
};

}  // namespace Tovra
