#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "game/Managers/Rewards/RewardsSource.h"
#include "game/Managers/SideGigs/Pinata/PinataWhackResult.h"
#include "game/UI/Popup/SideGigs/PinataScreen.h"

namespace Engine {
struct Pointer;
}

namespace Tovra {

class PinataGoldenBat;
class PinataJar;
class PinataMateList;
class PinataStage;
class WhackPad;

// Grandma's backyard. The player whacks his pinata with good timing, and the team's jar fills. The stage
// plays what the rules have decided already, so leaving at any moment costs nothing.
class PopupPinataSideGig final : public BasePopup<PopupPinataSideGig, PinataScreen> {
 public:
  PinataStage& Stage() const { return *_stage; }

  void OnInfoClicked();
  void OnTeamClicked();
  void OnJarClicked();
  void OnGiftsClicked();
  // Back to where the player stands.
  void OnLeaveClicked();

  void OnBeforeShow() override;
  void OnShow() override;
  void OnHide() override;
  void StepWhileVisible() override;
  void Fields(Engine::FieldList& f);

 protected:
  void OnGigEnded() override;

 private:
  void OnPressed(const Engine::Pointer& pointer);
  void BeginWhacking();
  void StartRingWhenDue();
  void Whack(double tapTime);
  void ShowHit(const PinataWhackSubmitResult& hit);
  void ShowGift();
  void HangUpNext();
  void CollectSweet();

  void RefreshBats();
  void RefreshJar();
  void RefreshTeam();
  // Of the pinata that hangs there, which is the next one only once that has been hung up.
  void ShowHealth(const PinataSideGigStatsGameSettings& pinata, float share);
  void RefreshHealth();
  void PoseHealth();
  void RefreshHint();
  void FitCircle();

  // From the first tap until the bats run out.
  bool _isWhacking = false;
  std::int64_t _session = 0;
  // In game time.
  double _nextRing = 0;
  // Of a burst that is still celebrated. It is the player's already.
  std::optional<RewardsSource> _gift;
  int _candyInTheAir = 0;
  // What the bar shows once the bat has landed.
  Engine::Ptr<PinataSideGigStatsGameSettings> _struckPinata;
  float _struckHealth = 1;
  // The bar sinks from one to the other.
  float _healthBefore = 1;
  float _healthNow = 1;
  double _healthTime = 0;
  int _openRewards = 0;
  int _goldenBatCount = 0;

  Engine::Ref<PinataStage> _stage;
  Engine::Ref<WhackPad> _pad;
  Engine::Ref<PinataJar> _jar;
  Engine::Ref<PinataMateList> _team;
  std::vector<Engine::Ref<PinataGoldenBat>> _goldenBats;
  std::vector<Engine::Ref<Engine::Image>> _bats;
  std::vector<Engine::Ref<Engine::SceneObject>> _nextBatMarks;
  Engine::Ref<Engine::Image> _health;
  Engine::Ref<Engine::Label> _healthLabel, _hintLabel, _timeLabel, _batCountLabel, _giftCountLabel;
  Engine::Ref<Engine::SceneObject> _healthRoot, _giftsButton, _logPip;
};

}  // namespace Tovra
