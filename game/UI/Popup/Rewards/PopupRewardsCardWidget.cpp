/*
 * Shows one reward as a card: its face, the facts beside it and a ribbon for what is new.
 * PopupRewardsCardWidget::Show fills the face and the info with the numbers from before the
 * reward, and Celebrate later starts the count up to the new ones. The info widget keeps a pointer
 * to the card and advances the count in Step, passing each value through ShowOwned to the bar or
 * the plain label. So Show must come before Celebrate, and the model must outlive the count.
 */
#include "game/UI/Popup/Rewards/PopupRewardsCardWidget.h"

#include <algorithm>
#include <cmath>

#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/Clock.h"
#include "engine/Core/NumberText.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Registrations.h"
#include "game/Managers/Device/SoundManager.h"
#include "game/Managers/Rewards/RewardKind.h"
#include "game/UI/Components/Arrangement/TransformToggle.h"
#include "game/UI/Popup/Rewards/PopupRewardsModel.h"

using namespace Engine;

namespace Tovra {
namespace {

const ComponentRegistrations<PopupRewardsCardVisualWidget, PopupRewardsCardCount, PopupRewardsCardInfoWidget,
                             PopupRewardsCardWidget>
    RegisteredPopupRewardsCardWidget;

// In seconds: fewer ticks than numbers, or many would be a rattle.
constexpr float ShortestTick = 0.12f;

// In the middle of the stage with what it tells, as large as the narrowest screen allows.
constexpr Vector2 PlaceAlone{-92, 6};
constexpr float ScaleAlone = 1.3f;
constexpr Vector2 PlaceAboveCrate{0, 96};
constexpr Vector2 PlaceOfBanner{0, 448};

std::string_view TickSound(ERewardType type) {
  if (RewardKind::Of(type).IsCard()) return "Collect-Bud-Card";
  return type == ERewardType::Gems || type == ERewardType::SkillPoints ? "Collect-Gems" : "Glass-Ping";
}

// A label without text is switched off, so a text from the card before cannot stay visible.
void ShowLine(Label& label, std::string_view text) {
  label.SetText(text);
  label.Object().SetActive(!text.empty());
}

}  // namespace

void PopupRewardsCardVisualWidget::Show(const PopupRewardsCardWidgetModel& card) {
  _background->SetSprite(card.Background);
  _plate->SetSprite(card.Plate);
  _blur->SetColor(card.Glow);
  _pot->SetSprite(card.Pot);
  _picture->SetSprite(card.Picture);
  _amount->SetText(card.Amount);
  // Color 0 is for rewards without rarity, and the rarities follow from 1. A rarity beyond the
  // list takes the last color: with three colors, look 4 becomes 2. The list needs at least one
  // color, or at() throws.
  const std::size_t look = card.Rarity ? 1 + static_cast<std::size_t>(*card.Rarity) : 0;
  _strip->SetColor(_stripColors.at(std::min(look, _stripColors.size() - 1)));
  _originIcon->SetSprite(card.OriginIcon);
  _originTag->SetActive(card.OriginIcon);
  _extraTag->SetActive(card.IsExtra);
}

void PopupRewardsCardVisualWidget::Fields(FieldList& f) {
  f("Background", _background);
  f("Plate", _plate);
  f("Blur", _blur);
  f("Pot", _pot);
  f("Picture", _picture);
  f("Strip", _strip);
  f("Amount", _amount);
  f("OriginTag", _originTag);
  f("OriginIcon", _originIcon);
  f("ExtraTag", _extraTag);
  f("StripColors", _stripColors);
}

// The text is short enough to need no memory of its own.
void PopupRewardsCardCount::Show(const PopupRewardsCardWidgetModel& card, double owned) {
  const int needed = card.CardsForNextLevel;
  // Asks the card and not the number passed in, so the bar keeps its color while the count runs.
  const bool isReady = card.CanLevelUp();
  _greenBar->SetActive(isReady);
  _blueBar->SetActive(!isReady);
  // While counting, the number has fractions. Rounding down shows a card only once it is fully
  // counted: 7.9 of 10 reads "7/10", though the bar is filled to 0.79.
  std::string text = FixedText(std::floor(owned), 0);
  // At the top level there is nothing left to count towards.
  if (needed > 0) text.append("/").append(FixedText(needed, 0));
  const float share = needed > 0 ? static_cast<float>(owned / needed) : 1;
  // Both bars get the same values, so it does not matter here which of them is active.
  for (const auto& [fill, label] : {std::pair(_blueFill, _blueText), std::pair(_greenFill, _greenText)}) {
    fill->SetFillAmount(share);
    label->SetText(text);
  }
}

void PopupRewardsCardCount::Fields(FieldList& f) {
  f("BlueBar", _blueBar);
  f("BlueFill", _blueFill);
  f("BlueText", _blueText);
  f("GreenBar", _greenBar);
  f("GreenFill", _greenFill);
  f("GreenText", _greenText);
}

void PopupRewardsCardInfoWidget::Show(const PopupRewardsCardWidgetModel& card) {
  _card = &card;
  // Stops a count that still runs for the card before; Step would go on with it using the new
  // card's numbers.
  _isCounting = false;
  const bool isCard = card.Rarity.has_value();
  _cardRoot->SetActive(isCard);
  _resourceRoot->SetActive(!isCard);
  _ownedRoot->SetActive(card.IsCounted);
  _title->SetText(card.Title);
  _rarity->SetText(card.RarityName);
  _rarityBackground->SetSprite(card.RarityBackground);
  ShowLine(*_effect, card.Effect);
  ShowLine(*_duration, card.Duration);
  _icon->SetSprite(card.Picture);
  ShowOwned(card.PreviouslyOwned());
}

void PopupRewardsCardInfoWidget::CountUp() {
  _isCounting = true;
  _counted = 0;
  // A position of -1 lies far enough back for the first whole number gained to sound at once.
  _lastTick = {_card->PreviouslyOwned(), -1};
}

void PopupRewardsCardInfoWidget::Step() {
  if (!_isCounting) return;
  _counted = std::min(1.0f, _counted + Clock::Current().FrameSeconds() / _countSeconds);
  _isCounting = _counted < 1;
  // Takes off the part of the reward not yet counted: with 50 owned, 20 of them new, a quarter of
  // the way gives 50 - 20 * 0.75 = 35.
  const double owned = _isCounting ? _card->Owned - _card->Reward->Amount * (1 - _counted) : _card->Owned;
  ShowOwned(owned);
  // Sounds only when a new whole number is reached and 0.12 seconds have passed since the last
  // tick. _counted runs from 0 to 1, so the pause is divided by the duration; a count of one
  // second has nine ticks at most, however large the reward.
  if (std::floor(owned) <= _lastTick.Owned || _counted < _lastTick.Counted + ShortestTick / _countSeconds)
    return;
  _lastTick = {std::floor(owned), _counted};
  SoundManager::PlayRising(TickSound(_card->Reward->RewardType), _counted, 0);
}

void PopupRewardsCardInfoWidget::ShowOwned(double owned) {
  // Cards with a rarity show a bar towards the next level, other rewards a plain number.
  _card->Rarity ? _cardCount->Show(*_card, owned) : _owned->SetText(FixedText(std::floor(owned), 0));
}

void PopupRewardsCardInfoWidget::Fields(FieldList& f) {
  f("Title", _title);
  f("CardRoot", _cardRoot);
  f("RarityBackground", _rarityBackground);
  f("Rarity", _rarity);
  f("CardCount", _cardCount);
  f("ResourceRoot", _resourceRoot);
  f("OwnedRoot", _ownedRoot);
  f("Effect", _effect);
  f("Duration", _duration);
  f("Icon", _icon);
  f("Owned", _owned);
  f("CountSeconds", _countSeconds);
}

void PopupRewardsCardWidget::Show(const PopupRewardsCardWidgetModel& card) {
  _back->SetSprite(card.Back);
  _front->Show(card);
  _info->Show(card);
  // The ribbon waits for Celebrate, or it would tell what the card is before it turns.
  _banner->Object().SetActive(false);
  _particles->Show(card.Rarity ? EnumName(*card.Rarity) : "None");
  const bool isAlone = card.Crate == PopupRewardsCardWidgetModel::Loose;
  const Vector2 place = isAlone ? PlaceAlone : PlaceAboveCrate;
  const float scale = isAlone ? ScaleAlone : 1;
  transform().SetAnchoredPosition(place);
  transform().SetScale(Vector2(1, 1) * scale);
  // It stays in the middle of the screen, beside the button that skips.
  _banner->transform().SetAnchoredPosition((PlaceOfBanner - place) * (1 / scale));
  // Position and scale undo those of the card. Alone, the ribbon gets (92, 442) / 1.3, about
  // (70.8, 340); times 1.3 plus (-92, 6) that is (0, 448) again.
  _banner->transform().SetScale(Vector2(1, 1) * (1 / scale));
  // A legendary one brings rays of its own.
  _rays->SetActive(isAlone && !card.IsLegendary());
  Object().SetActive(true);
}

void PopupRewardsCardWidget::Celebrate(const PopupRewardsCardWidgetModel& card) {
  // Counts on the card last given to Show, so both calls must get the same one.
  _info->CountUp();
  if (card.Banner.empty()) return;
  SoundManager::Play("Plant-Discovered");
  _bannerText->SetText(card.Banner);
  // Only strains have a pot, so new managers and avatars get the ribbon without this effect. It is
  // set either way, which clears what an earlier card left on.
  _strainUnlockedParticle->SetActive(card.Pot);
  _banner->Object().SetActive(true);
}

// Leaves the object active so that the clip can play; PopupRewards switches it off when the clip
// is over.
void PopupRewardsCardWidget::Leave() {
  _banner->Object().SetActive(false);
  Clips().Play("Hide");
}

ClipPlayer& PopupRewardsCardWidget::Clips() const { return *FindOn<ClipPlayer>(Object()); }

void PopupRewardsCardWidget::Fields(FieldList& f) {
  f("Front", _front);
  f("Info", _info);
  f("Back", _back);
  f("Banner", _banner);
  f("BannerText", _bannerText);
  f("Particles", _particles);
  f("StrainUnlockedParticle", _strainUnlockedParticle);
  f("Rays", _rays);
}

}  // namespace Tovra
