#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Core/NumberText.h"
#include "engine/Platform/Platform.h"
#include "engine/Scene/SceneObject.h"
#include "game/Boot/BaseLoader.h"

namespace Tovra {

class WaysOn;

// The boot screen, which runs the loaders one after another, shows how far they are and then leaves.
class PreloaderScene final : public Engine::Component {
 public:
  static Service<PreloaderScene> Instance() { return {}; }
  // In trusted seconds; 0 until the boot has completed.
  static std::int64_t TimeSinceBootCompleted();
  // How long this boot has taken, as reports give it.
  static std::string LoadTimeText() { return Engine::FixedText(_seconds, 1); }
  // Destroys the game scene, the managers and any boot under way. A new boot begins in the next frame.
  static void Restart();

  const std::vector<Engine::Ref<BaseLoader>>& Loaders() const { return _loaders; }
  float ProgressBarProgress() const;
  void SetProgressBarProgress(float progress);

  template <std::derived_from<BaseLoader> T>
  T& AddLoader() {
    T& loader = Object().Add<T>();
    _maxWeight += loader.Weight();
    _loaders.emplace_back(loader);
    return loader;
  }
  // The first one that has not completed.
  void StartLoader();
  // The boot's time limit counts from now.
  void StartTrackingForTimeout();
  // The text goes into the report; the player is told why the game's own server does not start, or else asked
  // to check the connection.
  void ShowError(std::string_view error, AnalyticsParameters parameters = {});
  void ShowUnreadableSave();

  void RetryPressed();
  // A page that came with the game, whatever a server says.
  void GotoUpdateURL();

  void Created() override;
  void Enabled() override;
  void Started() override;
  void Step() override;
  void Fields(Engine::FieldList& f);

  // By the device's clock.
  static inline Engine::UtcTime TimeWhenAppLaunched;
  // In trusted seconds; 0 until this boot has come that far.
  static inline std::int64_t TimeWhenBootStarted = 0;
  static inline std::int64_t TimeWhenBootCompleted = 0;

  Engine::Ref<UILabel> PlayerIDText;
  Engine::Ref<UILabel> VersionText;
  Engine::Ref<UILabel> ProgressText;
  Engine::Ref<Engine::Image> ProgressBar;
  float ProgressBarMinFill = 0.05f;
  Engine::Ref<Engine::SceneObject> ErrorRoot;
  Engine::Ref<Engine::Label> ErrorTitle;
  Engine::Ref<Engine::Label> ErrorText;
  Engine::Ref<Engine::Label> RetryText;
  Engine::Ref<WaysOn> Ways;

 private:
  static void ClearMarks();
  Engine::Routine<> RunLoaders();
  void LoaderProgressCallBack(BaseLoader& loader, float progress);
  void LoaderCompleteCallBack(BaseLoader& loader);
  void Finish();
  void Abandon();
  void ShowPanel(std::string_view text, std::string_view error, AnalyticsParameters parameters);
  std::string_view StatusText() const;
  void WatchForTimeout();

  std::vector<Engine::Ref<BaseLoader>> _loaders;
  std::size_t _completedLoaders = 0;
  float _maxWeight = 0;
  float _completedWeight = 0;
  float _previousProgress = 0;
  // Passed in frames, since the trusted clock leaps when the player has been away. The time limit holds for
  // the wait for that clock, and then anew for the rest.
  static inline double _seconds = 0;
  bool _watchingForTimeout = false;
};

}  // namespace Tovra
