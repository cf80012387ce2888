#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Tovra {

struct OfferwallEvent {
  enum class Kind {
    // The page that was asked for is there.
    Ready,
    // It cannot be had. The text says why.
    Failed,
    Shown,
    Dismissed,
    // The player has earned something. The text is the report, a JSON object.
    Credited,
    // For the log alone: whom the service takes the player for, or what he has left there.
    Noted,
    // What he would have spent there is still his. The text says why.
    NotSpent,
    // The page sells or gives something and waits until Complete is called with the text.
    Sells,
    Gives
  };

  Kind What;
  std::string Text{};
};

// An outside service whose page of offers pays in gems. Its events may come at any time and on any thread.
class OfferwallService {
 public:
  using Listener = std::function<void(const OfferwallEvent&)>;

  virtual ~OfferwallService() = default;

  // Null where the game is built without one, as it is for now.
  static OfferwallService* Current() { return Replacement; }

  // Before anything else.
  virtual void Connect(const std::string& appKey, const std::string& userId, Listener listener) = 0;
  virtual void RequestContent(std::string_view placement) = 0;
  // Covers the game with the page that is there.
  virtual void ShowContent() = 0;
  virtual void Complete(const std::string& request) = 0;

  static inline OfferwallService* Replacement = nullptr;
};

}  // namespace Tovra
