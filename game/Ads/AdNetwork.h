#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

#include "game/Core/Service.h"

namespace Tovra {

struct AdError {
  int Code = 0;
  std::string Message;
  std::string Domain;
};

// What the network pays for one view.
struct AdValue {
  double Revenue() const { return static_cast<double>(Micros) / 1'000'000; }

  std::int64_t Micros = 0;
  std::string CurrencyCode;
  // How sure the network is of it.
  std::string Precision;
};

// A video that was taken for showing, and who served it. What the network does not tell stays empty.
struct RewardedAd {
  std::string UnitId;
  std::string Creative;
  std::int64_t Placement = 0;
  std::string Source;
  std::string SourceId;
  std::string SourceInstanceId;
  std::string SourceInstanceName;
  std::string ResponseId;
  std::optional<std::int64_t> LatencyMilliseconds;
  // What went wrong with whoever serves it.
  std::optional<AdError> SourceError;
};

struct AdEvent {
  enum class Kind { Opened, Paid, Rewarded, Closed, Failed };

  Kind What;
  AdValue Value{};
  AdError Error{};
};

// Where rewarded videos come from. It is not trusted: its answers may come late, twice, never, in any order
// and on any thread.
class AdNetwork {
 public:
  // Without an error it has been done.
  using Answer = std::function<void(const std::optional<AdError>&)>;
  using Listener = std::function<void(const AdEvent&)>;

  virtual ~AdNetwork() = default;

  // Null while there is none.
  static AdNetwork* Current() { return Replacement ? Replacement : Service<AdNetwork>().Get(); }

  // The place for which its videos are bought, if it has any.
  virtual std::string UnitId() const { return {}; }

  // Before anything else.
  virtual void Start(Answer answer) = 0;
  // Gets the next video ready.
  virtual void Load(Answer answer) = 0;
  virtual bool HasVideo() const = 0;
  // Uses up the video that is ready. None where it cannot be shown.
  virtual std::optional<RewardedAd> Show(Listener listener) = 0;
  // Its own screen for developers, over the game. The answer comes as that closes, or with what prevents it.
  virtual void OpenDebug(Answer answer) { answer(AdError{.Message = "there is none"}); }
  // Its videos pause the game, which is then not left by the player.
  virtual bool CoversGame() const { return true; }
  // The length of the one that plays, where the game goes on meanwhile.
  virtual float VideoSeconds() const { return 0; }
  // A video that has closed without its reward may still get it.
  virtual bool RewardsAfterClosing() const { return true; }

  // Answers in its place while it is set.
  static inline AdNetwork* Replacement = nullptr;
};

}  // namespace Tovra
