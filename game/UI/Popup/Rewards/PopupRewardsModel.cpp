/*
 * Turns a source of rewards into the cards and crates that PopupRewards plays, with the texts and
 * sprites chosen beforehand. The model's constructor orders the rewards and passes them to Add,
 * which builds a card, drops it if it has no picture and corrects the owned numbers of earlier
 * cards. The model also ties the reveal to RewardManager's cache: PrepareToShow adds the rewards,
 * Release takes one out as its card turns, and Dispose releases the whole list at the end.
 */
#include "game/UI/Popup/Rewards/PopupRewardsModel.h"

#include <algorithm>

#include "engine/Core/NumberText.h"
#include "engine/Records/EnumNames.h"
#include "game/Managers/Events/EventManager.h"
#include "game/Managers/Rewards/LootDropController.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/Managers/Rewards/RewardManager.h"
#include "game/Managers/Strains/StrainManager.h"
#include "game/Setting/Event/EventSetting.h"
#include "game/Setting/Features/ConsumableBoostSetting.h"
#include "game/Setting/GameSettingsManager.h"
#include "game/Setting/Language.h"
#include "game/Setting/LocationGameSettings.h"
#include "game/Setting/QuelmarTimespanExtensions.h"
#include "game/Setting/Rewards/LootBoxSetting.h"
#include "game/Setting/StrainSetting.h"
#include "game/Skins/AssetManager.h"
#include "game/Skins/CrateSkinsPrefab.h"
#include "game/Skins/ManagerVisualSO.h"
#include "game/State/Cards/CardState.h"
#include "game/State/Rewards/CrateSettingsQuery.h"
#include "game/UI/Components/Records/ManagerWidgets.h"
#include "game/UI/Components/Records/RarityWidgets.h"
#include "game/Util/Strings.h"

namespace Tovra {
namespace {

// An event's icon or a location's landmark, by where the strain belongs; null if its setting is
// not found.
const Engine::Sprite* HomeOf(const StrainSetting& strain) {
  if (EventManager::IsEventId(strain.LocationId)) {
    const auto& event = EventManager::FindEventSetting(strain.LocationId);
    return event ? event->EventIcon() : nullptr;
  }
  const auto& home = GameSettingsManager::FindLocation(strain.LocationId);
  return home ? home->LandmarkIcon() : nullptr;
}

}  // namespace

// IsExtra is worked out from the member Reward, since the parameter has been moved from by then.
// Reward must therefore stay declared ahead of IsExtra.
PopupRewardsCardWidgetModel::PopupRewardsCardWidgetModel(const RewardsSource& source,
                                                         Engine::Ptr<RewardModel> reward)
    : Reward(std::move(reward)), IsExtra(source.IsExtraReward(Reward)) {
  const std::string& id = Reward->Id;
  const Keeper keeper = source.KeeperOf(*Reward);
  const std::string& location = keeper.LocationId();
  const RewardKind& kind = RewardKind::Of(Reward->RewardType);
  Picture = kind.Icon(id, location);
  // A reward without a picture is left half filled here, and Add throws it away.
  if (!Picture) return;
  Title = kind.Name(id, 2, location);
  if (Reward->IsConverted) {
    Picture = AssetManager::FindSprite("EventToMainTokin-Icon");
    Title = Strings::Format(Language::Lookup("converted", "Converted {0}"), {Title});
  }
  // ShowStrain runs later and may replace this with the icon of the strain's home.
  if (Reward->IsFromLeaderboard) OriginIcon = AssetManager::FindSprite("Icon-Trophy3");
  // A gift may unlock a strain without any cards.
  IsCounted = Reward->Amount > 0 && kind.Type != ERewardType::Avatar;
  Amount = IsCounted ? "x" + Engine::FixedText(Reward->Amount, 0) : Language::Lookup("manager-new", "NEW");
  Plate = PlateOf(kind.Type);
  Background = AssetManager::FindSprite("Reward-Card-Plain");
  // The total as it stands now, with this reward already booked. Add lowers it for cards that are
  // followed by more of the same.
  Owned = kind.CountOwned(id, location);
  if (const auto card = kind.Card(id, location)) {
    // Set before ShowManager, which needs it, and read later by the widgets as the mark of a
    // strain or manager card.
    Rarity = card->Rarity();
    CardsForNextLevel = card->CardsRequiredForNextLevel(location);
    kind.IsStrainCard() ? ShowStrain(source, card->Key) : ShowManager();
  } else if (kind.Type == ERewardType::Boost) {
    ShowBoost();
  } else if (kind.Type == ERewardType::Avatar) {
    ShowAvatar();
  }
  // Rewards without a rarity use the back of common cards.
  Back = AssetManager::FindSprite(
      std::string("Reward-Back-").append(Engine::EnumName(Rarity.value_or(RarityLevels::Common))));
}

// "Reward-Plate-Gems"
const Engine::Sprite* PopupRewardsCardWidgetModel::PlateOf(ERewardType type) {
  // Strains share one plate and managers another. Other types use the name of their enum value, so
  // a new type needs a sprite named after it.
  const std::string_view name = IsStrainCard(type) ? "Strain"
                                : IsCard(type)     ? "Manager"
                                                   : Engine::EnumName(type);
  return AssetManager::FindSprite(std::string("Reward-Plate-").append(name));
}

void PopupRewardsCardWidgetModel::ShowStrain(const RewardsSource& source, std::string_view key) {
  const auto& strain = GameSettingsManager::FindStrain(key);
  if (!strain) return;
  Pot = strain->PotSprite();
  RarityName = RarityText(*strain);
  if (Reward->HasUnlocked) Banner = Language::Lookup("new-strain-unlocked", "New Strain Unlocked!");
  // Shows where a bought strain belongs. Extras and cards from crates go without it.
  if (source.IsPaid() && !IsExtra && !source.IsCrateReward(Reward)) OriginIcon = HomeOf(*strain);
  const auto manager = StrainManager::Instance();
  const auto* visual = manager ? manager->strainVisualSO.GetVisualForRarity(strain->Rarity) : nullptr;
  // Without a visual the plain background from the constructor stays.
  if (!visual) return;
  Background = visual->rewardBackground;
  Glow = visual->rewardBlurColor;
  RarityBackground = visual->rarityLabelBackground;
}

void PopupRewardsCardWidgetModel::ShowManager() {
  // Set before the checks below, so a new manager gets his ribbon even when no visual is found.
  if (Reward->HasUnlocked) Banner = Language::Lookup("new-manager-unlocked", "New Manager Unlocked!");
  if (!Rarity) return;
  RarityName = ManagerRarityText(*Rarity);
  const auto* visual = ManagerVisualSO::GetVisualForRarity(*Rarity);
  if (!visual) return;
  Background = visual->rewardBackground;
  Glow = visual->rewardBlurColor;
  RarityBackground = visual->dailyDealRarityLabelBackground;
}

void PopupRewardsCardWidgetModel::ShowBoost() {
  const auto& boost = GameSettingsManager::FindConsumableBoost(Reward->Id);
  if (!boost) return;
  const std::string duration =
      Quelmar::QuelmarTimespanExtensions::ToReadableString(Quelmar::Duration(boost->Duration));
  // Instant income is worth what the business earns in that time.
  Effect = boost->IsInstantIncome() ? duration : boost->ShortestDescription();
  if (!boost->IsInstantIncome()) Duration = duration;
  BoostLine = boost->IsInstantIncome()
                  ? Strings::Format(Language::Lookup("instant-cash-description", "{0} of Income"), {duration})
                  : Strings::Format(Language::Lookup("reward-boost", "x{0} for {1}"),
                                    {Engine::FloatText(boost->Multiplier), duration});
}

// Empty for strain and manager cards and for rewards without an amount. A boost tells what it
// does, and the rest tell how many the player has.
std::string PopupRewardsCardWidgetModel::SummaryLine() const {
  if (Rarity || !IsCounted) return "";
  if (!BoostLine.empty()) return BoostLine;
  return Strings::Format(Language::Lookup("reward-owned", "You have {0}"), {Engine::FixedText(Owned, 0)});
}

void PopupRewardsCardWidgetModel::ShowAvatar() {
  if (!Reward->HasUnlocked) {
    // Replaces the "NEW" that the constructor writes for every avatar, as this one was unlocked
    // before.
    Amount = Language::Lookup("daily-deal-taken", "Yours");
    Effect = Language::Lookup("avatar-owned", "You have this avatar already");
    return;
  }
  Effect = Strings::Format(
      Language::Lookup("avatar-subtitle", "Assignable {0} avatar for your profile image!"), {Title});
  Banner = Language::Lookup("new-avatar-unlocked", "New Avatar Unlocked!");
}

// Loose cards come first, then the cards crate by crate. BeginNextReward relies on this, since it
// sends a crate off as soon as the next card belongs elsewhere.
PopupRewardsModel::PopupRewardsModel(const RewardsSource& source) : Source(source) {
  const RewardModels ordered = source.OrderRewardsForUI();
  Cards.reserve(ordered.size());
  for (const auto& reward : ordered) {
    if (!source.IsCrateReward(reward)) Add(reward, PopupRewardsCardWidgetModel::Loose);
  }
  for (const RewardsSource::Crate& crate : source.Crates) {
    const Engine::Ptr<LootBoxSetting>& box = crate.Roll->lootBoxSetting;
    const auto skins = CrateSkinsPrefab::Reference();
    // The crate is added before its cards, because Add counts them in Crates[crate].
    Crates.push_back({box, skins ? skins->GetSkinByType(box->crateSkinType()) : nullptr,
                      CrateSettingsQuery::GetName(box->crateSkinType(), source.Location())});
    // Goes through the ordered list and not crate.Rewards, so the cards inside a crate keep the
    // display order too.
    for (const auto& reward : ordered) {
      if (std::ranges::count(crate.Rewards, reward) > 0) Add(reward, static_cast<int>(Crates.size()) - 1);
    }
  }
}

PopupRewardsModel PopupRewardsModel::OfStoreGems(const RewardsSource& source) {
  // Built from the type and id alone, so that the constructor makes no cards. The full source is
  // put in before Add, which asks it about each reward.
  PopupRewardsModel model(RewardsSource(source.SourceType, source.SourceId));
  model.Source = source;
  model.HasSummary = false;
  for (const auto& reward : source.Rewards) {
    const bool isGems = reward->RewardType == ERewardType::Gems;
    // Other rewards than gems are shown by a new model that carries just the amount. Releasing
    // such a card does not touch the original reward, which Dispose releases with the rest of the
    // source.
    model.Add(isGems ? reward : Engine::MakePtr<RewardModel>(RewardModel{.Amount = reward->Amount}),
              PopupRewardsCardWidgetModel::Loose);
  }
  return model;
}

void PopupRewardsModel::Add(const Engine::Ptr<RewardModel>& reward, int crate) {
  PopupRewardsCardWidgetModel card(Source, reward);
  // Comes before the crate's count and the correction below, so a dropped reward changes neither.
  if (!card.Picture) return;
  card.Crate = crate;
  if (crate >= 0) Crates[crate].CardCount++;
  // Owned is the final total on both cards when a reward comes twice. With 100 gems after gains of
  // 10 and 5, the earlier card is lowered to 95: it counts from 85 to 95 and the later one from 95
  // to 100. The new card is added afterwards, or it would lower itself.
  for (PopupRewardsCardWidgetModel& earlier : Cards) {
    if (earlier.Reward->RewardType == reward->RewardType && earlier.Reward->Id == reward->Id)
      earlier.Owned -= reward->Amount;
  }
  Cards.push_back(std::move(card));
}

bool PopupRewardsModel::IsOfEvent() const { return EventManager::IsEventId(Source.Location()); }

// Without a trigger the summary ends with the plain close button.
std::optional<EMegaRewardTriggerTypes> PopupRewardsModel::MegaRewardTrigger() const {
  using enum EMegaRewardTriggerTypes;
  switch (Source.SourceType) {
    case ERewardSourceType::DAILY_GOAL:
      return DailyGoalCrate;
    case ERewardSourceType::WEEKLY_GOAL:
      return WeeklyGoalCrate;
    case ERewardSourceType::FREE_CRATE:
      return FreeCrate;
    default:
      return std::nullopt;
  }
}

// Empty means that no extra sound plays. Dispose also takes an empty name to mean that this is not
// a pinata, so giving another source a sound here would end its flying rewards there.
std::string_view PopupRewardsModel::CardRevealSound() const {
  const bool isPinata = Source.SourceType == ERewardSourceType::PINATA_TEAM ||
                        Source.SourceType == ERewardSourceType::PINATA_BUST;
  return isPinata ? "Pinata-Reward-Reveal" : "";
}

// Takes the source's whole list, including rewards that got no card, and Dispose releases the same
// list.
void PopupRewardsModel::PrepareToShow() const {
  if (const auto manager = RewardManager::Instance()) {
    for (const auto& reward : Source.Rewards) manager->AddCacheForReward(reward);
  }
}

// Dispose releases the same reward once more, so for a turned card the manager is called twice.
void PopupRewardsModel::Release(const PopupRewardsCardWidgetModel& card) const {
  if (const auto manager = RewardManager::Instance()) manager->ReleaseCacheForReward(card.Reward);
}

void PopupRewardsModel::Dispose() const {
  // A pinata's own screen has shown already where its rewards go.
  if (CardRevealSound().empty()) {
    // A copy, because purchases from the web shop keep only the rewards from crates for this
    // display. The filter asks Source, whose list does not change while the copy's is being
    // erased.
    RewardsSource shown = Source;
    if (shown.SourceType == ERewardSourceType::WEB_SHOP) {
      std::erase_if(shown.Rewards, [&](const auto& reward) { return !Source.IsCrateReward(reward); });
    }
    RewardManager::ShowDooberForRewardsAfterPopup(shown);
  }
  // Runs for pinatas too, and over the unfiltered list, so cards that were skipped or never built
  // are released as well.
  if (const auto manager = RewardManager::Instance()) {
    for (const auto& reward : Source.Rewards) manager->ReleaseCacheForReward(reward);
  }
}

}  // namespace Tovra
