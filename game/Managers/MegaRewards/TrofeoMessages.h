/*
 * Describes the request for an offer and its reply as plain records, each listing its members in
 * Fields for the JSON reader and writer. The request starts at TrofeoRewardsRequestBody, the reply
 * at TrofeoRewardsRequestResponse.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/Forward.h"
#include "engine/Records/Ptr.h"

// What the game and the partner of the mega rewards tell each other.
namespace Tovra {

struct TrofeoIdentifiers {
  void Fields(Engine::FieldList& f);

  std::string AppUserId;
};

struct TrofeoAttributes {
  void Fields(Engine::FieldList& f);

  // The provider leaves this as it is, so every request carries this value, as with DeviceType and
  // ImageSize.
  std::string Gender = "not_specified";
  std::string SpenderProfile;
};

struct TrofeoRewardsRequestBody {
  void Fields(Engine::FieldList& f);

  std::string PlacementId;
  std::string CountryCode;
  std::string DeviceType = "android";
  TrofeoIdentifiers Identifiers;
  TrofeoAttributes Attributes;
  std::string ImageSize = "x2";
};

struct TrofeoRewardItemCreative {
  void Fields(Engine::FieldList& f);

  std::string RectangleImageUrl;
  std::string LogoBackgroundColor;
  std::string OfferText;
  std::string DescriptionText;
  std::string ButtonText;
  std::string DisclaimerText;
};

struct TrofeoRewardItem {
  void Fields(Engine::FieldList& f);

  std::string Id;
  std::string EntryUrl;
  std::string ImpressionUrl;
  // An item without it is dropped by the provider.
  Engine::Ptr<TrofeoRewardItemCreative> Creative;
};

struct TrofeoRewardsRequestResponse {
  void Fields(Engine::FieldList& f);

  // Entries may be null, and the provider looks at the first alone.
  std::vector<Engine::Ptr<TrofeoRewardItem>> Rewards;
};

}  // namespace Tovra
