#pragma once

#include <string>
#include <vector>

#include "engine/Clips/Curve.h"
#include "engine/Forward.h"

namespace Engine {

// One number of an object that a clip can drive.
enum class ClipProperty {
  X,
  Y,
  Rotation,
  ScaleX,
  ScaleY,
  Width,
  Height,
  // Of the object's FadeGroup, else of its Drawable.
  Alpha,
  Red,
  Green,
  Blue,
  // Always of the Drawable.
  Opacity,
  Fill,
  Sprite,
  Active,
};

// The course of one property of one object.
struct ClipTrack {
  // From the playing object down; empty for that object itself.
  std::string Path;
  ClipProperty Property = ClipProperty::X;
  // Places, angles and sizes are then added to the rest pose; scales and shares multiply it.
  bool IsRelative = false;
  // For a sprite its values are places in Sprites.
  Curve curve;
  std::vector<const Sprite*> Sprites;
  // "file:line"
  std::string Place;
};

// A time at which a clip tells the game.
struct ClipMoment {
  float Time = 0;
  std::string Name;
  std::string Argument;
  // Without a handler it only raises the event.
  bool CallsHandler = true;
  std::string Place;
};

// Keyed tracks and marked moments, for any object that has the children that they name.
struct Clip {
  std::string Name;
  float Length = 0;
  bool Loops = false;
  std::vector<ClipTrack> Tracks;
  // In the order of time, and none beyond the length.
  std::vector<ClipMoment> Moments;
};

}  // namespace Engine
