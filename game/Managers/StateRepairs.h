#pragma once

// Mends the live game where an older version or another configuration has left it at odds with this one.
namespace Tovra::StateRepairs {

// Once after loading. Saves nothing.
void RunAll();

// What the milestones of tables and rooms give, by the current configuration.
void RebuildMilestoneMultipliers();

// Whoever could pay for a country's ticket in the first version of the world still can, and whoever had saved
// a part of its price has the same part. Once in a game, as soon as the configuration has the newer prices.
void RaiseSavingsForTickets();

// Whoever paid more research points for what he has learned than it costs by now gets the rest back.
void ReturnOverpaidResearch();

}  // namespace Tovra::StateRepairs
