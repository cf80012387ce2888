#pragma once

#include <string>
#include <vector>

#include "game/UI/Popup/BasePopup.h"

namespace Tovra {

class CountryVisa;
class LocationInfoComponent;
class PlayerFace;
class TransformToggle;
struct ProfileState;

// A player's passport: his own, where he changes his name and his face, or that of anybody whom the server
// knows.
class PopupProfile final : public BasePopup<PopupProfile> {
 public:
  // The request's key is the player's id. Without one it is the player's own.
  void Open(const ScreenRequest& request) override;
  void ShowProfile(std::string_view playerId);
  // Whether the server has yet to hear of the player's new face.
  void ShowAvatarLoading(bool isLoading);

  void EditName();
  void EditAvatar();

  void OnBeforeShow() override;
  void Fields(Engine::FieldList& f);

  bool IsOwnProfile = false;

 private:
  void RefreshProfile(const ProfileState& profile);
  void ShowCollection(const ProfileState& profile);
  void ShowTrophies(const ProfileState& profile);
  void ShowCountries(const ProfileState& profile);
  void ShowWay(std::string_view highestLocation);
  void Unfold();

  std::string _playerId;

  Engine::Ref<TransformToggle> _loadingToggle, _avatarLoading;
  Engine::Ref<PlayerFace> _avatarImage, _ownFace;
  Engine::Ref<Engine::Label> _nameLabel, _strainCount, _eventStrainCount, _managerCount, _tableCount,
      _skillCount, _timePlayed, _towns;
  Engine::Ref<Engine::SceneObject> _timePlayedRoot, _eventStrains, _stars, _ownPlace;
  Engine::Ref<Engine::Image> _place, _way;
  // From common to legendary.
  std::vector<Engine::Ref<Engine::Label>> _strainsByRarity, _managersByRarity;

  struct Trophy {
    Engine::Ref<Engine::SceneObject> Root;
    Engine::Ref<Engine::Label> Count;
  };
  Trophy _bronze, _silver, _gold, _diamond;
  // Of the countries "1" to "6".
  struct Earnings {
    Engine::Ref<Engine::SceneObject> Root;
    Engine::Ref<Engine::Label> Amount;
  };
  Earnings _usa, _canada, _europe, _moon, _britain, _australia, _mars;
  std::vector<Engine::Ref<CountryVisa>> _visas;

  Engine::Ref<LocationInfoComponent> _highestLocationInfo;
  Engine::Ref<Engine::SceneObject> _editNameButton, _editAvatarButton, _avatarBadgeRoot;
};

}  // namespace Tovra
