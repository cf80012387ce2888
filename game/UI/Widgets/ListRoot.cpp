#include "game/UI/Widgets/ListRoot.h"

#include "engine/Arranging/LayoutPass.h"
#include "engine/Interface/ScrollView.h"
#include "engine/Scene/Copy.h"
#include "engine/Scene/Registration.h"

namespace Tovra {

using namespace Engine;

void ListRoot::Fields(FieldList& f) {
  f("layoutGroup", _layoutGroup, Engine::FieldOption::MayBeAbsent);
  f("ResetScrollOnRefresh", ResetScrollOnRefresh);
  f("ScrollRectRefreshPosition", ScrollRectRefreshPosition);
}

void ListRoot::PutTemplateAside(SceneObject& itemTemplate) {
  if (!itemTemplate.IsActive() || !itemTemplate.Parent()) return;
  itemTemplate.SetActive(false);
  itemTemplate.SetParent(ListRootObject().Parent());
}

SceneObject& ListRoot::AddCopy(const SceneObject& itemTemplate) {
  std::unique_ptr<SceneObject> copy = Copy(itemTemplate);
  copy->transform().SetScale({1, 1});
  copy->SetActive(true);
  return ListRootObject().Adopt(std::move(copy));
}

void ListRoot::PostRefresh() {
  if (!ResetScrollOnRefresh) return;
  // Whether it is shown is asked only then: a screen fills its lists just before it opens.
  AfterLayout(*this, [this] {
    const Ref<ScrollView> view = FindAbove<ScrollView>(ListRootObject());
    if (view && view->IsRunning()) view->SetNormalizedPosition(ScrollRectRefreshPosition);
  });
}

}  // namespace Tovra
