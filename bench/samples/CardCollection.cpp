/*
 * Builds a popup from a layout written in the code, with a list that can be filled with any number
 * of strain cards. Make defines the layout and instantiates it under the popup controller; Fields
 * ties its names to the members. Opening the screen or holding one of its buttons leads to Fill,
 * which sets the count and has the list ask for its items again.
 */
#include "bench/samples/CardCollection.h"

#include "engine/Drawing/ScreenCanvas.h"
#include "engine/Layouts/Layouts.h"
#include "game/Setting/GameSettings.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/UI/Components/Records/StrainInfoComponent.h"
#include "game/UI/Popup/PopupController.h"
#include "game/UI/Widgets/UIListController.h"

namespace Bench {

using namespace Engine;
using namespace Tovra;

// Supplies the items and fills each card; the base class calls both overrides.
class CardCollectionList final : public UIListController<StrainInfoComponent, Ptr<StrainSetting>> {
 public:
  int Count = 0;

 private:
  std::vector<Ptr<StrainSetting>> GetDataItems() override {
    const auto& strains = GameSettingsManager::Settings().Strains;
    std::vector<Ptr<StrainSetting>> items;
    // Three strains and a count of 5 give strains 0, 1, 2, 0, 1. A count below zero, as the minus
    // button can ask for, gives an empty list, and so does a configuration without strains.
    for (int index = 0; index < Count && !strains.empty(); index++)
      items.push_back(strains[index % strains.size()]);
    return items;
  }
  void RefreshDisplayItem(StrainInfoComponent& card, const Ptr<StrainSetting>& strain) override {
    card.strainSetting = strain;
    card.Refresh();
  }
};

namespace {

const ComponentRegistration<CardCollection> RegisteredCardCollection;
const ComponentRegistration<CardCollectionList> RegisteredCardCollectionList;

// The bind names and the Change calls must match the names given in Fields.
constexpr const char* Layout = R"xml(
<CardCollection anchor="fill" ShowCashHUD="true">
  <Use file="Kit/Screen" title="1 2 3" frameSize="1260 940">
    <CardCollectionList bind="List" anchor="fill" inset="0 124 0 0" layoutGroup="#View/Slot" listItemPrefab="Cards/StrainCard"
                        ResetScrollOnRefresh="true">
      <Use file="Kit/ScrollGrid" id="View" bind="View" anchor="fill" size="0" spacing="20 48"/>
    </CardCollectionList>
    <Use file="Kit/HoldButton" name="Fewer" colour="Red" anchor="bottom" position="-180 0" hold="Change(-1)">
      <Use file="Kit/Caption" anchor="fill" text="-"/>
    </Use>
    <Use file="Kit/HoldButton" name="More" anchor="bottom" position="180 0" hold="Change(1)">
      <Use file="Kit/Caption" anchor="fill" text="+"/>
    </Use>
  </Use>
</CardCollection>)xml";

}  // namespace

CardCollection& CardCollection::Make() {
  if (!PopupController::Instance()) {
    SceneObject& screens = World::Current().Root().AddChild("Screens");
    screens.Add<ScreenCanvas>();
    screens.Add<PopupController>();
  }
  // The name must be defined before Instantiate can look it up.
  Layouts::Current().Define("CardCollection", Layout);
  return *FindOn<CardCollection>(
      Layouts::Instantiate("CardCollection", PopupController::Instance()->Object()));
}

int CardCollection::CardCount() const { return _view->Content()->ChildCount(); }

// The count goes first, because the refresh reads it.
void CardCollection::Fill(int cardCount) {
  _list->Count = cardCount;
  _list->Refresh();
}

void CardCollection::Open(const ScreenRequest& request) {
  Fill(static_cast<int>(request.Number));
  Show();
}

void CardCollection::Fields(FieldList& f) {
  Popup::Fields(f);
  f("List", _list);
  f("View", _view);
  f("Change", &CardCollection::Change);
}

}  // namespace Bench
