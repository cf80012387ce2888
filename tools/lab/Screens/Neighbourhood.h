#pragma once

namespace Tools::Lab {

// From now on the running game takes its server for one on which others play, too, or for one of its own.
void MeetNeighbours(bool areThere = true);

}  // namespace Tools::Lab
