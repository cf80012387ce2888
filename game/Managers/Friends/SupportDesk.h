#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Tovra {

// An outside service through which players write to those who help them. Its screens open over the game, and
// its answers may come on any thread, late or never.
class SupportDesk {
 public:
  // What a player has written about one thing, and what has been answered.
  struct Request {
    bool HasUnread() const { return NewComments > 0 || Comments > SeenComments; }

    std::string Id;
    int Comments = 0;
    // Those that this device has shown, and those that it has been told of and has not.
    int SeenComments = 0;
    int NewComments = 0;
  };
  using Facts = std::vector<std::pair<std::string_view, std::string>>;
  // None after a failure.
  using Answer = std::function<void(const std::optional<std::vector<Request>>&)>;

  virtual ~SupportDesk() = default;

  // Null where there is none, as is the case here.
  static SupportDesk* Current() { return Replacement; }

  // The player stays without a name.
  virtual void Identify(const std::string& playerId) = 0;
  virtual void OpenHelpCenter() = 0;
  // His requests. A new one takes along what has to be known of his game.
  virtual void OpenSupport(const Facts& facts) = 0;
  virtual void OpenNewRequest() = 0;
  virtual void GetAllRequests(Answer answer) = 0;

  static inline SupportDesk* Replacement = nullptr;
};

}  // namespace Tovra
