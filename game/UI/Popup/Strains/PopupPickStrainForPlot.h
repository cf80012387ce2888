#pragma once

// Opened as Screens::Show("PopupPickStrainForPlot", {.PlotIndex, .OnChosen}); it plants nothing itself.
// To replant, open "PopupReplant" with the PlotIndex: that opens this picker, replants, and hides the table's
// details. "PopupStrainDetails" takes the strain as Key; "PopupAutoSort" takes nothing.
