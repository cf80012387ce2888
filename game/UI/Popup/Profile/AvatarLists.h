#pragma once

#include <string>
#include <vector>

#include "game/Setting/Forward.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class PlayerFace;

// A face that the player may choose.
class PopupAvatarListItem final : public BaseComponent {
 public:
  // From then on it is no news any more.
  void Refresh();
  void AvatarClicked();

  void Fields(Engine::FieldList& f);

  // Of a manager it is his model.
  std::string AddressableKey;

 private:
  Engine::Ref<Engine::SceneObject> _alertRoot;
  Engine::Ref<PlayerFace> _avatarIcon;
};

// The avatars that the player has won, without the one that he wears.
class PopupAvatarList final : public UIListController<PopupAvatarListItem, Engine::Ptr<AvatarState>> {
 private:
  std::vector<Engine::Ptr<AvatarState>> GetDataItems() override;
  void RefreshDisplayItem(PopupAvatarListItem& item, const Engine::Ptr<AvatarState>& avatar) override;
};

// His managers, without the one whose face he wears.
class PopupAvatarManagerList final : public UIListController<PopupAvatarListItem, Engine::Ptr<ManagerState>> {
 private:
  std::vector<Engine::Ptr<ManagerState>> GetDataItems() override;
  void RefreshDisplayItem(PopupAvatarListItem& item, const Engine::Ptr<ManagerState>& manager) override;
};

// The shadow of a manager whom the player has yet to meet.
class PopupLockedAvatarListItem final : public BaseComponent {
 public:
  void Refresh();
  void AvatarClicked();

  void Fields(Engine::FieldList& f);

  std::string PrefabName;

 private:
  Engine::Ref<PlayerFace> _managerIcon;
};

class PopupLockedAvatarList final
    : public UIListController<PopupLockedAvatarListItem, Engine::Ptr<ManagerSetting>> {
 private:
  std::vector<Engine::Ptr<ManagerSetting>> GetDataItems() override;
  void RefreshDisplayItem(PopupLockedAvatarListItem& item,
                          const Engine::Ptr<ManagerSetting>& manager) override;
};

}  // namespace Tovra
