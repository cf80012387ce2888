#pragma once

#include <string>
#include <vector>

#include "game/Ads/VideoProvider.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

// Stands in for rewarded videos with spots of our own, which count as watched unless they are closed early.
class PopupFakeAd final : public BasePopup<PopupFakeAd>, public VideoProvider {
 public:
  // The ways in which a real provider goes wrong.
  enum class Mishap { None, HasNoVideo, Fails, AnswersLate, AnswersTwice, NeverAnswers };

  bool HasVideo() const override { return mishap != Mishap::HasNoVideo; }
  // The layout of the one that plays or played last.
  const std::string& CurrentSpot() const { return _currentSpot; }

  using Popup::Show;
  void Show(std::string_view placement, Answer answer) override;

  void Created() override;
  void OnBeforeShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

  // Layouts that each play a clip, whose moments are named after sounds. They follow each other in this
  // order, also from one start of the game to the next, so all others come before one is seen again.
  std::vector<std::string> Spots;
  Mishap mishap = Mishap::None;
  // What is longer is cut off.
  float Seconds = LongestSpot();
  float LateSeconds = 10;

 private:
  static float LongestSpot();
  float Length() const;
  void BeginNextSpot();
  void EndSpot();

  Answer _answer;
  float _secondsShown = 0;
  std::string _currentSpot;
  Engine::Ref<Engine::ClipPlayer> _spot;
  Engine::Ref<Engine::SceneObject> _stage;
  Engine::Ref<Engine::Image> _progress;
};

}  // namespace Tovra
