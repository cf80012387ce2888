#pragma once

#include <functional>
#include <string_view>

#include "game/Core/AnalyticsParameters.h"
#include "game/Core/BaseComponent.h"

namespace Tovra {

// One step of the start-up. It reports its progress and completes once, or shows an error and stops.
class BaseLoader : public BaseComponent {
 public:
  using ProgressCallBackHandler = std::function<void(BaseLoader&, float progress)>;
  using CompleteCallBackHandler = std::function<void(BaseLoader&)>;

  // Its share of the progress bar.
  virtual float Weight() const = 0;
  // The status text while it runs, which is asked for in every frame. It may be empty.
  virtual std::string_view Message() const = 0;
  bool IsCompleted() const { return _isCompleted; }

  void StartLoader(ProgressCallBackHandler onProgress, CompleteCallBackHandler onComplete);
  // From 0 to 1 of its own work.
  void TriggerProgress(float progress);
  // The next loader starts inside the call. A second call does nothing.
  void TriggerComplete();

  // A loader clears it while it waits for what it needs, and shows no status text for that long.
  bool HasStarted = false;

 protected:
  // What a report tells of the network.
  static AnalyticsParameters ConnectionParameters();

 private:
  virtual void StartLoader() = 0;

  ProgressCallBackHandler _onProgressCallBack;
  CompleteCallBackHandler _onCompleteCallBack;
  bool _isCompleted = false;
};

}  // namespace Tovra
