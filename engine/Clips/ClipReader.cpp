/*
 * Turns the XML of a clip into tracks and moments. ReadClip reads the root's attributes first,
 * since tracks inherit its ease and moments are checked against its length, then the children in
 * turn. ReadTrack goes through the keyed attributes of an element, and ReadKeys makes one
 * ClipTrack for each property that an attribute drives. Faults are thrown through Refuse and
 * caught by the nearest Guarded, whose reach decides how much is lost: one attribute or one
 * element. Length, order and "end" are settled last, once the children have been read.
 */
#include "engine/Clips/ClipReader.h"

#include <algorithm>
#include <array>
#include <stdexcept>

#include "engine/Clips/KeyText.h"
#include "engine/Core/Guarded.h"
#include "engine/Records/MathTypes.h"
#include "engine/Scene/SceneTypes.h"
#include "engine/Storage/XmlFile.h"

namespace Engine {
namespace {

// An attribute that holds keys. It drives that many properties, from the first one on.
struct KeyedAttribute {
  std::string_view Name;
  ClipProperty First;
  int Count = 1;
};

// The counts rely on the order of ClipProperty: color starts at Red and takes Green, Blue and
// Opacity, the three that follow. Putting a value between them would send keys to the wrong
// property.
constexpr KeyedAttribute KeyedAttributes[] = {{"position", ClipProperty::X, 2},
                                              {"x", ClipProperty::X},
                                              {"y", ClipProperty::Y},
                                              {"rotation", ClipProperty::Rotation},
                                              {"scale", ClipProperty::ScaleX, 2},
                                              {"scaleX", ClipProperty::ScaleX},
                                              {"scaleY", ClipProperty::ScaleY},
                                              {"size", ClipProperty::Width, 2},
                                              {"width", ClipProperty::Width},
                                              {"height", ClipProperty::Height},
                                              {"alpha", ClipProperty::Alpha},
                                              {"color", ClipProperty::Red, 4},
                                              {"fill", ClipProperty::Fill},
                                              {"sprite", ClipProperty::Sprite},
                                              {"active", ClipProperty::Active}};

[[noreturn]] void Refuse(std::string_view subject, std::string_view reason) {
  throw std::runtime_error(std::string(subject) + std::string(reason));
}

template <class T>
T Read(std::string_view attribute, std::string_view text) {
  T value{};
  if (!ValueTypeOf<T>.ReadText(&value, text)) {
    Refuse(attribute, ": \"" + std::string(text) + "\" is no " + ValueTypeOf<T>.Name());
  }
  return value;
}

template <class T>
T ReadOr(pugi::xml_node element, const char* name, T absent) {
  const pugi::xml_attribute attribute = element.attribute(name);
  return attribute ? Read<T>(name, attribute.value()) : absent;
}

bool IsAmong(std::string_view name, std::initializer_list<std::string_view> names) {
  return std::ranges::find(names, name) != names.end();
}

void RefuseOtherAttributes(pugi::xml_node element, std::initializer_list<std::string_view> names) {
  for (const pugi::xml_attribute attribute : element.attributes()) {
    if (!IsAmong(attribute.name(), names)) Refuse(element.name(), std::string(" has no ") + attribute.name());
  }
}

std::array<float, 4> ReadValue(const KeyedAttribute& kind, std::string_view text, ClipTrack& track) {
  if (kind.First == ClipProperty::Sprite) {
    // A key stores the place of its sprite, so the first key gets 0 and the second 1. A sprite
    // named twice is stored twice.
    track.Sprites.push_back(Read<const Engine::Sprite*>(kind.Name, text));
    return {static_cast<float>(track.Sprites.size() - 1)};
  }
  if (kind.First == ClipProperty::Active) return {Read<bool>(kind.Name, text) ? 1.0f : 0.0f};
  if (kind.Count == 1) return {Read<float>(kind.Name, text)};
  if (kind.Count == 2) {
    const auto pair = Read<Vector2>(kind.Name, text);
    return {pair.X, pair.Y};
  }
  const auto color = Read<Color>(kind.Name, text);
  return {color.R, color.G, color.B, color.A};
}

// The track comes by value: each attribute fills its own copy, so sprites and curves do not spill
// into the next one.
void ReadKeys(pugi::xml_attribute attribute, ClipTrack track, Ease ease, Clip& clip) {
  const std::string_view name = attribute.name();
  const auto* kind = std::ranges::find(KeyedAttributes, name, &KeyedAttribute::Name);
  if (kind == std::end(KeyedAttributes)) Refuse("Track has no ", name);
  const std::optional<std::vector<KeyText>> texts = SplitKeys(attribute.value(), ease);
  if (!texts || texts->empty()) Refuse(name, " needs keys \"time: value, time: value\" in the order of time");

  std::array<std::vector<Curve::Key>, 4> keys;
  for (const KeyText& text : *texts) {
    // The values are all read before a track is added, so one bad value leaves out the whole
    // attribute and never half of its properties.
    const std::array<float, 4> value = ReadValue(*kind, text.Value, track);
    // For position, "0.4: 5 20 OutQuad" adds 5 to the X keys and 20 to the Y keys, both at 0.4 and
    // with that ease.
    for (int part = 0; part < kind->Count; part++) keys[part].push_back({text.Time, value[part], text.ease});
  }
  const auto isOpaque = [](const Curve::Key& key) { return key.Value == 1; };
  for (int part = 0; part < kind->Count; part++) {
    track.Property = static_cast<ClipProperty>(static_cast<int>(kind->First) + part);
    // Colours without an opacity leave it to the layout or to an alpha track.
    if (track.Property == ClipProperty::Opacity && std::ranges::all_of(keys[part], isOpaque)) continue;
    track.curve = Curve(std::move(keys[part]));
    clip.Tracks.push_back(track);
  }
}

void ReadTrack(pugi::xml_node element, const std::string& place, Ease clipEase, Clip& clip) {
  const ClipTrack track{.Path = element.attribute("path").value(),
                        .IsRelative = ReadOr(element, "relative", false),
                        .Place = place};
  // A fault here or in "relative" reaches the guard in ReadClip and costs the whole track, while a
  // fault in the keys costs one attribute.
  const Ease ease = ReadOr(element, "ease", clipEase);
  for (const pugi::xml_attribute attribute : element.attributes()) {
    if (IsAmong(attribute.name(), {"path", "relative", "ease"})) continue;
    Guarded(place, [&] { ReadKeys(attribute, track, ease, clip); });
  }
}

// "end" is infinity until the length is known.
ClipMoment ReadMoment(pugi::xml_node element, const std::string& place, float latest) {
  RefuseOtherAttributes(element, {"at", "call", "event"});
  const std::string_view call = element.attribute("call").value();
  const std::string_view event = element.attribute("event").value();
  if (call.empty() == event.empty()) Refuse("Moment", " needs either call or event");
  const std::string_view at = element.attribute("at").value();
  const float time = at == "end" ? INFINITY : Read<float>("at", at);
  // For "end" the time is infinite and would fail the check against a known length, so it is
  // exempt.
  if (at != "end" && (time < 0 || time > latest)) Refuse("Moment", " lies outside the clip");
  const auto [name, argument] = SplitCall(call.empty() ? event : call);
  return {time, std::string(name), std::string(argument), !call.empty(), place};
}

float LastTimeOf(const Clip& clip) {
  float last = 0;
  for (const ClipTrack& track : clip.Tracks) last = std::max(last, track.curve.Length());
  for (const ClipMoment& moment : clip.Moments) {
    // An "end" moment is still infinite here and must not set the length.
    if (std::isfinite(moment.Time)) last = std::max(last, moment.Time);
  }
  return last;
}

}  // namespace

Clip ReadClip(const XmlFile& file, std::string name) {
  const pugi::xml_node root = file.Root();
  if (std::string_view(root.name()) != "Clip") file.Fail(root, "the root must be a Clip");

  Clip clip{.Name = std::move(name)};
  Ease ease = Ease::Linear;
  float length = INFINITY;
  // The check for unknown attributes comes last, so that one of them is reported without losing
  // the loop, length and ease read before. A bad length, though, also leaves the ease at linear.
  Guarded(file.Place(root), [&] {
    clip.Loops = ReadOr(root, "loop", false);
    length = std::max(ReadOr(root, "length", length), 0.0f);
    ease = ReadOr(root, "ease", ease);
    RefuseOtherAttributes(root, {"loop", "length", "ease"});
  });
  for (const pugi::xml_node element : root.children()) {
    const std::string place = file.Place(element);
    const std::string_view kind = element.name();
    Guarded(place, [&] {
      if (kind == "Track") return ReadTrack(element, place, ease, clip);
      if (kind != "Moment") Refuse("a clip holds only Track and Moment, no ", kind);
      clip.Moments.push_back(ReadMoment(element, place, length));
    });
  }

  // Without a length, keys up to 1 and a moment at 1.2 give 1.2.
  clip.Length = std::isfinite(length) ? length : LastTimeOf(clip);
  // ClipDriver searches and walks the moments by time. A stable sort keeps moments of one time in
  // file order, and sorting while "end" is still infinite puts it after a moment that lies exactly
  // at the length.
  std::ranges::stable_sort(clip.Moments, {}, &ClipMoment::Time);
  for (ClipMoment& moment : clip.Moments) moment.Time = std::min(moment.Time, clip.Length);
  return clip;
}

}  // namespace Engine
