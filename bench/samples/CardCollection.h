#pragma once

#include "engine/Interface/ScrollView.h"
#include "game/UI/Popup/BasePopup.h"

namespace Bench {

class CardCollectionList;

// A screen with a scrolling list of as many strain cards as it is asked for, to try lists at full size.
class CardCollection final : public Tovra::BasePopup<CardCollection> {
 public:
  // Below the screens' controller, which is made when there is none.
  static CardCollection& Make();

  Engine::ScrollView& View() const { return *_view; }
  int CardCount() const;

  // The configuration's strains, over and over.
  void Fill(int cardCount);
  // Reads Number as the count of cards.
  void Open(const Tovra::ScreenRequest& request) override;

  void Fields(Engine::FieldList& f);

 private:
  void Change(int cards) { Fill(CardCount() + cards); }

  Engine::Ref<CardCollectionList> _list;
  Engine::Ref<Engine::ScrollView> _view;
};

}  // namespace Bench
