#pragma once

#include <functional>

#include "game/Ads/AdManager.h"
#include "game/UI/Widgets/AdButton.h"

namespace Tovra {

// Gives the player something for a video, which those who are free of ads skip. It belongs on the object of
// an AdButton, which it then runs; a screen with looks of its own calls Play and asks how the video stands.
class VideoReward final : public BaseComponent, public IAdButtonEventListener {
 public:
  struct Offer {
    // One of the AdRewardManager's.
    std::function<void(const Engine::Mortal& owner, AdManager::Callback callback)> Show;
    std::function<void(bool isSkipped)> Reward;
    // Asked at every tap. It may tell the player why not.
    std::function<bool()> IsOpen = [] { return true; };
    // Otherwise the screen does.
    bool TellsOfFailure = true;
  };

  // Lasts as long as the owner, and so does the answer: with a screen's Showing() it lapses as the screen
  // closes, with the screen itself a video that was watched is rewarded even after that.
  void Begin(const Engine::Mortal& owner, Offer offer);

  bool IsPlaying() const { return _isPlaying; }
  // The last one, since the offer began.
  bool HasFailed() const { return _hasFailed; }

  void Play();

  void OnAdButtonClicked(IAdButtonModel&) override { Play(); }
  void Step() override;
  void Fields(Engine::FieldList& f);

 private:
  Engine::Ref<const Engine::Mortal> _owner;
  Engine::Ref<AdButton> _button;
  Offer _offer;
  bool _isPlaying = false;
  bool _hasFailed = false;
};

}  // namespace Tovra
