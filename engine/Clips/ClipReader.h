#pragma once

#include "engine/Clips/Clip.h"

namespace Engine {

class XmlFile;

// Reads a file of this form. A faulty attribute or element is reported and left out; a wrong root throws.
//
//   <Clip loop="true" length="1.5" ease="InOutSine">
//     <Track path="Body/Arm" relative="true" position="0: 0 0, 0.4: 5 20 OutQuad, 1: 0 0"/>
//     <Moment at="0.4" call="Credit(3)"/>
//     <Moment at="end" event="Landed"/>
//   </Clip>
//
// A track has keys for any of position, x, y, rotation, scale, scaleX, scaleY, size, width, height, alpha,
// color, fill, sprite and active. The ease of a track or clip serves the keys that name none. Without a
// length the clip ends with its last key or moment.
Clip ReadClip(const XmlFile& file, std::string name);

}  // namespace Engine
