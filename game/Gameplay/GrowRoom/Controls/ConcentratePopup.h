/*
 * Declares the screen that is opened with a row's id, follows that row while it is shown, and
 * raises its machine's level.
 */
#pragma once

#include <string>

#include "game/Setting/Forward.h"
#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class ChangeRow;
struct ConcentrateSettings;
struct ConcentratesLevel;

// The screen of one row's concentrate machine, which sells its next level for gears.
class ConcentratePopup final : public BasePopup<ConcentratePopup> {
 public:
  void ShowPopup(std::string_view roomIndex);
  // The key is the row's id.
  void Open(const ScreenRequest& request) override;
  // Hides the screen instead of drawing it when the row no longer exists.
  void Refresh();

  // Does nothing if there is no next level, no running event, no row or too few gears.
  void OnClickUpgradeButton();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

  std::string RoomIndex;

 private:
  using Label = Engine::Ref<Engine::Label>;
  using Image = Engine::Ref<Engine::Image>;

  bool HasRow() const;
  void ShowConcentrate(const ConcentrateSettings& concentrate);
  // Needs an existing row, which Refresh checks beforehand.
  void ShowLevel(const ConcentrateSettings& concentrate, const ConcentratesLevel& level);
  void ShowPrice();

  Label _title, _tableTitle, _room, _tableWithPhenotypeCount, _level, _duration, _explanationText;
  Label _buttonLabel;
  Engine::Ref<ChangeRow> _concentrateBonus, _strainBonus, _processingDuration, _income;
  Image _frameIcon, _explanationIcon, _rarityFrame, _concentrateIcon;
  // _explanation is the hint to plant the type that earns the bonus.
  Engine::Ref<Engine::SceneObject> _explanation, _buttonFreeUpgrade;
  Engine::Ref<Engine::Button> _button;
};

}  // namespace Tovra
