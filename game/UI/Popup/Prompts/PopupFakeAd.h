#pragma once

#include <string>
#include <vector>

#include "game/Ads/AdNetwork.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// An ad network of our own: it shows spots in turns, which count as watched unless they are closed early.
class PopupFakeAd final : public BasePopup<PopupFakeAd>, public AdNetwork {
 public:
  std::string UnitId() const override { return "spots"; }
  void Start(Answer answer) override { answer({}); }
  void Load(Answer answer) override;
  bool HasVideo() const override { return _isLoaded; }
  using Popup::Show;
  std::optional<RewardedAd> Show(Listener listener) override;
  bool CoversGame() const override { return false; }
  float VideoSeconds() const override { return Length(); }
  bool RewardsAfterClosing() const override { return false; }

  // The layout of the one that plays or played last.
  const std::string& CurrentSpot() const { return _currentSpot; }

  void Created() override;
  void OnBeforeShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

  // Layouts that each play a clip, whose moments are named after sounds. They follow each other in this
  // order, also from one start of the game to the next, so all others come before one is seen again.
  std::vector<std::string> Spots;
  // What is longer is cut off.
  float Seconds = LongestSpot();
  // What a view is worth, in millionths of a dollar, and what it is worth from the fifth of a day on.
  int MicrosPerView = 0;
  int MicrosPerKeenView = 0;

 private:
  static float LongestSpot();
  float Length() const;
  const std::string& NextSpot() const;
  void BeginNextSpot();
  void EndSpot();
  int Worth() const;
  void Tell(const AdEvent& event) const;

  Listener _listener;
  bool _isLoaded = false;
  float _secondsShown = 0;
  std::string _currentSpot;
  Engine::Ref<Engine::ClipPlayer> _spot;
  Engine::Ref<Engine::SceneObject> _stage;
  Engine::Ref<Engine::Image> _progress;
};

}  // namespace Tovra
