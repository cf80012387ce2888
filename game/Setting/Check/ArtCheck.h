#pragma once

#include "game/Setting/Check/Balance.h"

namespace Tovra::Check {

// Holds the names in a configuration against the art of the running application. The aliases that count are
// those of the document under check.
class ArtCheck {
 public:
  explicit ArtCheck(const Document& document) : _document(document) {}

  bool HasSprite(std::string_view name) const;

  void CheckDocument() const;
  // But for the outfits of its managers and the icons of its offers, which are among its references.
  void CheckBalance(const Balance& balance) const;

 private:
  // A sprite may be left unnamed, an outfit may not.
  void ExpectSprite(const Place& place, std::string_view name) const;
  template <class T, class Member>
  void ExpectSprites(const Rows<T>& rows, std::string_view key, Member name) const;
  void ExpectOutfit(const Place& place, std::string_view name) const;

  void CheckStrain(const Place& place, const StrainSetting& strain) const;
  void CheckBoostIcons(const Place& place, const ManagerSetting& manager) const;
  void CheckBoosts(const Rows<ConsumableBoostSetting>& boosts) const;
  void CheckPlaces() const;
  void CheckCards() const;
  void CheckStore() const;
  void CheckFeatures() const;

  const Document& _document;
};

}  // namespace Tovra::Check
