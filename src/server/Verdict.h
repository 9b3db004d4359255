// Where a head-to-head match stands.
#pragma once

#include "protocol/Messages.h"

enum class Verdict { GoOn, Tie, First, Second };

// Decided as soon as one of them is in and the other can no longer tie; whoever is not in after `most` strokes has
// lost. A tie is broken by one stroke each, of which the nearer one wins; the place of the hole is given as reports
// tell places.
Verdict Judge(const proto::ReportData& first, const proto::ReportData& second, int most, int holeX, int holeY);
