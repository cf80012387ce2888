/*
 * Shows the next free crate and lets the player claim it. Refresh() draws everything from
 * ChestUtils and CrateSettingsQuery, and is tied to changes of time and location as well as to a
 * successful claim. The widget keeps no count of its own, so a click asks ChestUtils again.
 */
#include "game/UI/Popup/Store/StoreFreeChestWidget.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Time/TimeManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Skins/CrateSkinsPrefab.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/UI/Messages/Say.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<StoreFreeChestWidget> RegisteredStoreFreeChestWidget;

std::string TimeToNextCrate() {
  using Quelmar::QuelmarTimespanExtensions::ToReadableString;
  return ToReadableString(Quelmar::Duration(ChestUtils::SecondsToNextCrate()), 2);
}

}  // namespace

void StoreFreeChestWidget::OnClick() {
  // A claim redraws at once instead of waiting for a watched value to change.
  if (ChestUtils::ClaimFreeCrate()) return Refresh();
  Say("free-crate-in", "The next free crate comes in {0}", {TimeToNextCrate()});
}

void StoreFreeChestWidget::Started() {
  KeepFresh([this] { Refresh(); }, {TimeManager::Time, GameEvents::OnLocationChanged});
}

void StoreFreeChestWidget::Fields(Engine::FieldList& f) {
  f("Picture", _picture);
  f("NameLabel", _nameLabel, Engine::FieldOption::MayBeAbsent);
  f("CountLabel", _countLabel);
  f("TimeLabel", _timeLabel);
  f("ReadyRoot", _readyRoot);
  f("CountRoot", _countRoot);
  f("TimeRoot", _timeRoot);
  f("OnClick", &StoreFreeChestWidget::OnClick);
}

void StoreFreeChestWidget::Refresh() {
  const int ready = ChestUtils::CountReadyHere();
  const CrateSkinType type = CrateSettingsQuery::NextFreeCrateType();
  _picture->SetSprite(CrateSkinsPrefab::IconOf(type));
  if (_nameLabel) _nameLabel->SetText(CrateSettingsQuery::GetName(type));
  // With 0 ready only the time shows, with 1 only the ready root, and with 3 the ready root and
  // the count "3".
  _readyRoot->SetActive(ready > 0);
  _countRoot->SetActive(ready > 1);
  _countLabel->SetText(std::to_string(ready));
  _timeRoot->SetActive(ready < 1);
  _timeLabel->SetText(TimeToNextCrate());
}

}  // namespace Tovra
