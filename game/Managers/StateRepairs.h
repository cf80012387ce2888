#pragma once

// Mends the live game where an older version or another configuration has left it at odds with this one.
namespace Tovra::StateRepairs {

// Once after loading. Saves nothing.
void RunAll();

// What the milestones of tables and rooms give, by the current configuration.
void RebuildMilestoneMultipliers();

}  // namespace Tovra::StateRepairs
