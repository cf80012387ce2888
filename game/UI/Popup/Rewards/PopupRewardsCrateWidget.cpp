/*
 * Dresses a single crate object as whichever crate comes next, so Show has to replace what the
 * former one left. It chooses pictures, colors, contents and the opening clip by the skin, while
 * PopupRewards plays the clips and updates the remaining number.
 */
#include "game/UI/Popup/Rewards/PopupRewardsCrateWidget.h"

#include "engine/Clips/ClipPlayer.h"
#include "engine/Core/NumberText.h"
#include "engine/Effects/ParticleSystem.h"
#include "engine/Interface/Image.h"
#include "engine/Interface/Label.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"
#include "game/Skins/CrateSkinsPrefab.h"

using namespace Engine;

namespace Tovra {

const ComponentRegistration<PopupRewardsCrateWidget> RegisteredPopupRewardsCrateWidget;

void PopupRewardsCrateWidget::Show(const PopupRewardsModel::Crate& crate) {
  // A crate without a skin takes the default values; static, so no new one is built for each
  // crate.
  static const CrateSkin NoSkin;
  const CrateSkin& skin = crate.Skin ? *crate.Skin : NoSkin;
  _back->SetSprite(skin.BackWallSprite);
  _body->SetSprite(skin.BodySprite);
  _lid->SetSprite(skin.LidSprite);
  _open->SetSprite(skin.LidSprite ? nullptr : skin.BodyOpenSprite);
  // Crates with a lid and cases without one open differently, but both clips go by the name
  // "Open", so PopupRewards need not tell them apart.
  Clips().AddClip("Open", skin.LidSprite ? "Rewards/Crate-Open" : "Rewards/Case-Open");
  if (crate.Skin) {
    for (const Ref<Image>& light : {_glow, _beams, _seam}) light->SetColor(skin.HighlightColor);
    _shards->SetColor(skin.HighlightColor);
  }
  // Clears the former crate's contents before the new ones are added, or they would pile up.
  for (const auto& object : std::exchange(_centerObjects, {})) object->Destroy();
  for (const auto& prefab : skin.CenterBoxPrefabs)
    _centerObjects.emplace_back(Instantiate(*prefab, *_center));
  _name->SetText(crate.Name);
  ShowRemaining(crate.CardCount);
  Object().SetActive(true);
}

void PopupRewardsCrateWidget::ShowRemaining(int cards) { _remaining->SetText(FixedText(cards, 0)); }

ClipPlayer& PopupRewardsCrateWidget::Clips() const { return *FindOn<ClipPlayer>(Object()); }

void PopupRewardsCrateWidget::Fields(FieldList& f) {
  f("Back", _back);
  f("Body", _body);
  f("Lid", _lid);
  f("Open", _open);
  f("Glow", _glow);
  f("Beams", _beams);
  f("Seam", _seam);
  f("Shards", _shards);
  f("Center", _center);
  f("Name", _name);
  f("Remaining", _remaining);
}

}  // namespace Tovra
