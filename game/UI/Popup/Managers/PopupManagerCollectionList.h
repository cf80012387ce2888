/*
 * Nests two lists to lay out the album. The outer list makes an inner one for each section that
 * ManagerAlbum::Sections() returns, and the inner list makes an item for each of its managers.
 * Data flows downward through RefreshDisplayItem, which calls Show on the row it is given.
 */
#pragma once

#include "game/Managers/Cards/ManagerAlbum.h"
#include "game/UI/Widgets/UIListController.h"

namespace Tovra {

class ManagerInfoComponent;

// One manager of the album. A tap on an unlocked one leads to the details.
class PopupManagerCollectionListItem final : public BaseComponent {
 public:
  void Show(Engine::Ptr<ManagerSetting> manager);

  void ManagerCardClicked();

  void Fields(Engine::FieldList& f);

  Engine::Ptr<ManagerSetting> Manager;

 private:
  Engine::Ref<ManagerInfoComponent> _managerInfo;
  Engine::Ref<Engine::SceneObject> _lock;
};

// The managers of one country, or of the event.
class PopupManagerCollectionList final
    : public UIListController<PopupManagerCollectionListItem, Engine::Ptr<ManagerSetting>> {
 public:
  void Show(const ManagerAlbum::Section& section);

  void Fields(Engine::FieldList& f);

 private:
  // Returns a copy of the vector, though the pointers in it still refer to the same settings.
  std::vector<Engine::Ptr<ManagerSetting>> GetDataItems() override { return _managers; }
  void RefreshDisplayItem(PopupManagerCollectionListItem& item,
                          const Engine::Ptr<ManagerSetting>& manager) override {
    item.Show(manager);
  }

  Engine::Ref<Engine::Label> _titleLabel;
  Engine::Ref<Engine::Image> _flag;
  std::vector<Engine::Ptr<ManagerSetting>> _managers;
};

class PopupManagerCollectionSections final
    : public UIListController<PopupManagerCollectionList, ManagerAlbum::Section> {
 private:
  // Asks the album anew on each call, where the inner list answers from a member.
  std::vector<ManagerAlbum::Section> GetDataItems() override { return ManagerAlbum::Sections(); }
  void RefreshDisplayItem(PopupManagerCollectionList& list, const ManagerAlbum::Section& section) override {
    list.Show(section);
  }
};

}  // namespace Tovra
