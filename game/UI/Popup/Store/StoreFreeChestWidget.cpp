#include "game/UI/Popup/Store/StoreFreeChestWidget.h"

#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registration.h"
#include "game/Core/Events/LocationEvents.h"
#include "game/Managers/Rewards/ChestUtils.h"
#include "game/Managers/Rewards/CrateSettingsQuery.h"
#include "game/Managers/Skins/CrateSkinsPrefab.h"
#include "game/Managers/TimeManager.h"
#include "game/Setting/QuelmarTimespanExtensions.h"

namespace Tovra {
namespace {

const Engine::ComponentRegistration<StoreFreeChestWidget> RegisteredStoreFreeChestWidget;

}  // namespace

void StoreFreeChestWidget::Claim() {
  if (ChestUtils::ClaimFreeCrate()) Refresh();
}

void StoreFreeChestWidget::Started() {
  KeepFresh([this] { Refresh(); }, {TimeManager::Time, GameEvents::OnLocationChanged});
}

void StoreFreeChestWidget::Fields(Engine::FieldList& f) {
  f("Picture", _picture);
  f("NameLabel", _nameLabel);
  f("CountLabel", _countLabel);
  f("TimeLabel", _timeLabel);
  f("ReadyRoot", _readyRoot);
  f("CountRoot", _countRoot);
  f("TimeRoot", _timeRoot);
  f("Claim", &StoreFreeChestWidget::Claim);
}

void StoreFreeChestWidget::Refresh() {
  const int ready = ChestUtils::CountReadyHere();
  const double seconds = ChestUtils::SecondsToNextCrate();
  const CrateSkinType type = CrateSettingsQuery::NextFreeCrateType();
  _picture->SetSprite(CrateSkinsPrefab::IconOf(type));
  _nameLabel->SetText(CrateSettingsQuery::GetName(type));
  _readyRoot->SetActive(ready > 0);
  _countRoot->SetActive(ready > 1);
  _countLabel->SetText(std::to_string(ready));
  _timeRoot->SetActive(seconds > 0);
  _timeLabel->SetText(Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(seconds), 2));
}

}  // namespace Tovra
