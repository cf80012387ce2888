/*
 * Boils an event's reward settings down to the few prizes its invitation shows, and puts each on a
 * card. The factories gather the drops of all reward steps into one list, or walk the strain
 * rewards, and reduce them to a picture, a rarity and a text. Two empty strings carry meaning from
 * there to EventPrizeCard: without a Text the card hides, and without a StrainKey it can't be
 * clicked.
 */
#include "game/UI/Popup/Events/EventPrizes.h"

#include <algorithm>

#include "engine/Interface/Button.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Records/EnumNames.h"
#include "engine/Scene/Registration.h"
#include "engine/Scene/Search.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Setting/Event/EventRewardSetting.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationIds.h"
#include "game/Setting/Rewards/EventRewardDrop.h"
#include "game/Setting/Rewards/RewardDropTypes.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/State/Cards/StrainState.h"
#include "game/State/GameState.h"
#include "game/UI/Popup/Screens.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

using Language::Lookup;

const Engine::ComponentRegistration<EventPrizeCard> RegisteredEventPrizeCard;

// Indexed by the number of a rarity, so the entries must keep the order of RarityLevels, and a new
// rarity needs its own entry.
constexpr Language::Text ManagerCards[] = {
    Language::Text{"event-common-managers", "{0} COMMON\n Manager Cards!"},
    Language::Text{"event-rare-managers", "{0} RARE\n Manager Cards!"},
    Language::Text{"event-epic-managers", "{0} EPIC\n Manager Cards!"},
    Language::Text{"event-legendary-managers", "{0} LEGENDARY\n Manager Cards!"}};

using Drops = std::vector<Engine::Ptr<EventRewardDrop>>;

// With isFree set, only the free tier of each step is taken; otherwise whatever Rewards() gives.
Drops AllDrops(const std::vector<Engine::Ptr<EventRewardSetting>>& rewards, bool isFree) {
  Drops drops;
  for (const auto& reward : rewards) {
    const Drops step = isFree ? reward->FreeTierRewards : reward->Rewards();
    drops.insert(drops.end(), step.begin(), step.end());
  }
  return drops;
}

// Relies on RarityLevels rising with rarity. A list without manager cards also gives Common, so
// callers must look at the count to tell the two apart.
RarityLevels RarestManagers(const Drops& drops) {
  RarityLevels rarest = RarityLevels::Common;
  for (const auto& drop : drops) {
    if (drop->RewardType() == RewardDropTypes::ManagerCards) rarest = std::max(rarest, drop->CardRarity());
  }
  return rarest;
}

// Adds up cards and not drops: two rare drops of 5 and 10 cards give 15.
int CountManagerCards(const Drops& drops, RarityLevels rarity) {
  int count = 0;
  for (const auto& drop : drops) {
    if (drop->RewardType() == RewardDropTypes::ManagerCards && drop->CardRarity() == rarity)
      count += drop->CardCount();
  }
  return count;
}

}  // namespace

EventPrize EventPrize::OfManagers(const std::vector<Engine::Ptr<EventRewardSetting>>& rewards) {
  const Drops drops = AllDrops(rewards, false);
  EventPrize prize{.Picture = AssetManager::FindSprite("EntryFrame_CommonManager"),
                   .Rarity = RarestManagers(drops)};
  const int count = CountManagerCards(drops, prize.Rarity);
  // Without manager cards the picture is set but the text stays empty, which is enough to hide the
  // card.
  if (count < 1) return prize;
  prize.Text = Strings::Format(Lookup(ManagerCards[static_cast<int>(prize.Rarity)]), {std::to_string(count)});
  return prize;
}

EventPrize EventPrize::OfStrain(const EventSetting& event, bool isSecond) {
  const std::string tier = EventManager::GetPlayerRewardTier(event.Key);
  EventPrize prize;
  int count = 0;
  for (const auto& reward : event.StrainRewards()) {
    // An event can give away two strains, and each call looks only at the rewards of the one asked
    // for.
    if (isSecond ? !reward->AwardsStrain2() : !reward->AwardsStrain()) continue;
    // Only the player's own tier counts: rewards of 10 and 20 in his tier and 50 in another give
    // 30. This comes before the next check, because later rewards still add to the count after the
    // strain is known.
    if (reward->RewardTier == tier) count += reward->Value();
    if (!prize.StrainKey.empty()) continue;
    // The strain and its picture come from the first matching reward, whatever its tier. That
    // reward must hold at least one drop.
    const EventRewardDrop& drop = *reward->Rewards().front();
    prize.Picture = drop.IconSprite();
    prize.StrainKey = drop.StrainId();
  }
  const auto& strain = GameSettingsManager::FindStrain(prize.StrainKey);
  // Without a setting for the strain, the picture found above is dropped too, and the blank prize
  // hides the card.
  if (!strain) return {};
  prize.Rarity = strain->Rarity;
  const auto state = BaseComponent::gameState()->FindStrainState(strain->Key, FirstLocationId);
  // A strain without a state counts as new, just like one that is still locked.
  prize.IsNew = !state || !state->IsUnlocked();
  if (prize.IsNew) {
    // The keys name the state the strain is in: the "lock" texts are for one still to be unlocked,
    // and the "unlock" texts for one he already has.
    prize.Text = Strings::Format(
        isSecond ? Lookup("lock-strain2", "Unlock {0}") : Lookup("lock-strain1", "Unlock {0}"),
        {strain->Name});
  } else {
    // The placeholders are numbered, so a translation can turn them round: the name is {0} and the
    // number of cards {1}, though the number stands first here.
    prize.Text = Strings::Format(isSecond ? Lookup("unlock-strain2", "{1}x {0} Strain Cards")
                                          : Lookup("unlock-strain1", "{1}x {0} Strain Cards"),
                                 {strain->Name, std::to_string(count)});
  }
  return prize;
}

// Counts drops, so a step that gives two things adds two prizes.
EventPrize EventPrize::OfCount(const std::vector<Engine::Ptr<EventRewardSetting>>& rewards) {
  const std::size_t count = AllDrops(rewards, false).size();
  if (count < 1) return {};
  return {.Picture = AssetManager::FindSprite("Trophy4"),
          .Rarity = RarityLevels::Legendary,
          .Text = Strings::ReplaceAll(Lookup("number-events-prizes", "{value} Prizes!"), "{value}",
                                      std::to_string(count))};
}

std::string EventPrize::WithoutVault(const std::vector<Engine::Ptr<EventRewardSetting>>& rewards) {
  const Drops all = AllDrops(rewards, false);
  const Drops free = AllDrops(rewards, true);
  // The same number of drops means that the vault adds nothing, and there is no loss to tell of.
  if (free.size() == all.size()) return {};
  const std::string prizes = std::to_string(free.size());
  // The rarity is taken from all drops and not just the free ones, so that the count speaks of the
  // same cards as OfManagers. If the rarest are epic and the free tier has only rare ones, the
  // count is 0 and the text says none.
  const int cards = CountManagerCards(free, RarestManagers(all));
  return cards < 1
             ? Strings::Format(Lookup("event-without-vault-no-cards",
                                      "Without the Golden Vault: {0} prizes, none of these manager cards"),
                               {prizes})
             : Strings::Format(Lookup("event-without-vault",
                                      "Without the Golden Vault: {0} prizes and {1} of these manager cards"),
                               {prizes, std::to_string(cards)});
}

void EventPrizeCard::Show(EventPrize prize) {
  _prize = std::move(prize);
  Object().SetActive(!_prize.Text.empty());
  _card->SetSprite(_prize.Card
                       ? _prize.Card
                       : AssetManager::FindSprite("Card-" + std::string(Engine::EnumName(_prize.Rarity))));
  _picture->SetSprite(_prize.Picture);
  _text->SetText(_prize.Text);
  _newTag->SetActive(_prize.IsNew);
  // Only a strain has details to open. The object must carry a Button, since the result is used
  // unchecked.
  Engine::FindOn<Engine::Button>(Object())->SetInteractable(!_prize.StrainKey.empty());
}

void EventPrizeCard::OnClicked() {
  // The strain may be one the player has never met, so its state is created before the popup is
  // opened for it.
  gameState()->FindOrCreateStrainState(_prize.StrainKey, FirstLocationId);
  Screens::Show("PopupStrainInfo", {.Key = _prize.StrainKey, .Number = 1});
}

void EventPrizeCard::Fields(Engine::FieldList& f) {
  f("Card", _card);
  f("Picture", _picture);
  f("Text", _text);
  f("NewTag", _newTag);
  f("OnClicked", &EventPrizeCard::OnClicked);
}

}  // namespace Tovra
