#include "engine/Layouts/ObjectAttributes.h"

#include "engine/Records/FieldList.h"
#include "engine/Scene/SceneObject.h"

namespace Engine {
namespace {

std::optional<Anchoring> ParseAnchoring(std::string_view text) {
  static constexpr std::pair<std::string_view, Rect> Named[] = {
      {"center", {{0.5f, 0.5f}, {0.5f, 0.5f}}}, {"left", {{0, 0.5f}, {0, 0.5f}}},
      {"right", {{1, 0.5f}, {1, 0.5f}}},        {"bottom", {{0.5f, 0}, {0.5f, 0}}},
      {"top", {{0.5f, 1}, {0.5f, 1}}},          {"bottom-left", {{0, 0}, {0, 0}}},
      {"bottom-right", {{1, 0}, {1, 0}}},       {"top-left", {{0, 1}, {0, 1}}},
      {"top-right", {{1, 1}, {1, 1}}},          {"fill", {{0, 0}, {1, 1}}},
      {"fill-left", {{0, 0}, {0, 1}}},          {"fill-right", {{1, 0}, {1, 1}}},
      {"fill-bottom", {{0, 0}, {1, 0}}},        {"fill-top", {{0, 1}, {1, 1}}},
      {"fill-width", {{0, 0.5f}, {1, 0.5f}}},   {"fill-height", {{0.5f, 0}, {0.5f, 1}}},
  };
  for (const auto& [name, anchors] : Named) {
    if (text == name) return Anchoring{anchors, anchors.Center()};
  }
  if (const std::optional<Rect> anchors = ParseRect(text)) return Anchoring{*anchors};
  return std::nullopt;
}

}  // namespace

template <>
struct TypeOf<Anchoring> final : TextFormType<Anchoring, ParseAnchoring> {};

void ObjectAttributes::Fields(FieldList& f) {
  f("name", Name);
  f("active", Active);
  f("anchor", Anchor);
  f("pivot", Pivot);
  f("size", Size);
  f("position", Position);
  f("inset", Inset);
  f("rotation", Rotation);
  f("scale", Scale);
  f("mirrored", Mirrored);
}

void ObjectAttributes::ApplyTo(SceneObject& object) const {
  Transform& transform = object.transform();
  if (Name) object.SetName(*Name);
  if (Active) object.SetActive(*Active);
  if (Anchor) transform.SetAnchors(Anchor->Anchors);
  if (Anchor && Anchor->Pivot) transform.SetPivot(*Anchor->Pivot);
  if (Pivot) transform.SetPivot(*Pivot);
  if (Size) transform.SetExtraSize(*Size);
  if (Position) transform.SetAnchoredPosition(*Position);
  if (Inset) transform.SetInsets(*Inset);
  if (Rotation) transform.SetRotation(*Rotation);
  if (Scale) transform.SetScale(*Scale);
  if (Mirrored) transform.SetMirrored(*Mirrored);
}

}  // namespace Engine
