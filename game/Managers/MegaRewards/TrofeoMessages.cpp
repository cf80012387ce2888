/*
 * Ties the members of the partner's messages to their JSON names. The content provider writes a
 * TrofeoRewardsRequestBody and parses a TrofeoRewardsRequestResponse, and the nested records bring
 * their own lists. Members can be renamed freely, but the quoted names are what the other side
 * reads and sends.
 */
#include "game/Managers/MegaRewards/TrofeoMessages.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void TrofeoIdentifiers::Fields(Engine::FieldList& f) { f("app_user_id", AppUserId); }

void TrofeoAttributes::Fields(Engine::FieldList& f) {
  f("gender", Gender);
  f("spender_profile", SpenderProfile);
}

void TrofeoRewardsRequestBody::Fields(Engine::FieldList& f) {
  f("placement_id", PlacementId);
  f("country_code", CountryCode);
  f("device_type", DeviceType);
  f("identifiers", Identifiers);
  f("attributes", Attributes);
  f("image_size", ImageSize);
}

void TrofeoRewardItemCreative::Fields(Engine::FieldList& f) {
  f("rectangle_image_url", RectangleImageUrl);
  f("logo_background_color", LogoBackgroundColor);
  f("offer_text", OfferText);
  f("description_text", DescriptionText);
  f("button_text", ButtonText);
  f("disclaimer_text", DisclaimerText);
}

// The nested creative is a pointer, so the reader of a reply must test it before use.
void TrofeoRewardItem::Fields(Engine::FieldList& f) {
  f("id", Id);
  f("entry_url", EntryUrl);
  f("impression_url", ImpressionUrl);
  f("creative", Creative);
}

void TrofeoRewardsRequestResponse::Fields(Engine::FieldList& f) { f("rewards", Rewards); }

}  // namespace Tovra
