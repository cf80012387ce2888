#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Core/Sole.h"
#include "engine/Drawing/DrawScope.h"

namespace Engine {

class Cover;
class ViewCulling;

// All that can be seen, back to front. The order is made anew only when the world has noted a change.
class DrawOrder : public Sole<DrawOrder> {
 public:
  // Back to front; one of them is "Default".
  explicit DrawOrder(std::vector<std::string> layerNames);

  std::optional<SortingLayer> FindLayer(std::string_view name) const;

  void Watch(ViewCulling& culling);
  // Tells each running culling whether it is in view.
  void Cull(const Rect& view);
  // Gives an outermost group another order without making the whole anew. False where that cannot be done.
  bool TryMove(const SceneObject& group, int order);
  void Draw(DrawList& list);
  // Replaces the hits by the drawables that take touches at that point of the world, the topmost first.
  void FindHits(Vector2 point, std::vector<Ref<Drawable>>& hits);
  // Greater for what is drawn later: the place of the last drawable within the branch, or -1.
  int RankOf(const SceneObject& branch);

 private:
  struct Item {
    Drawable* drawable = nullptr;
    const Transform* transform = nullptr;
    std::uint32_t Scope = 0;
    bool CoversScreen = false;
  };

  // Neighbouring items that are sorted as one.
  struct Run {
    SortKey Key;
    // Its place in the order of the tree.
    std::size_t First = 0;
    std::size_t Count = 0;
    const SceneObject* Group = nullptr;

    friend bool operator<(const Run& a, const Run& b) {
      return a.Key != b.Key ? a.Key < b.Key : a.First < b.First;
    }
  };

  // Without a component: the outermost scope, or one that only lifts the masks.
  struct Scope {
    const DrawScope* component = nullptr;
    std::uint32_t Outer = 0;
    DrawState State;
  };

  // A branch that hides what is drawn before its first item.
  struct Covering {
    const Cover* component = nullptr;
    std::uint32_t Scope = 0;
    // As many as there are items for one that shows nothing.
    std::size_t FirstItem = 0;
  };

  struct Watched {
    Ref<ViewCulling> culling;
    const Transform* transform = nullptr;
  };

  void Update();
  void Gather(const SceneObject& object, SortKey key, std::uint32_t scope, std::size_t firstRun);
  void AddItem(Drawable& drawable, SortKey key, std::uint32_t scope, std::size_t firstRun);
  std::uint32_t AddScope(const DrawScope* component, std::uint32_t outer);
  void SortRuns(std::size_t firstRun);
  void PlaceCoverings();
  // Has the list leave out what the largest of them hides, and answers where that begins.
  std::size_t HideCovered(DrawList& list) const;

  std::vector<std::string> _layerNames;
  std::uint64_t _version = 0;
  std::vector<Watched> _cullings;
  std::vector<Item> _items;
  std::vector<Scope> _scopes;
  std::vector<Run> _runs;
  std::vector<Item> _sorted;
  std::vector<Covering> _coverings;
};

}  // namespace Engine
