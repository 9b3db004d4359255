// The golfers who take part in the draft from one tier to the next.
#pragma once

#include "career/pro/screens/DraftListUI.h"

class NormalDraftRankStartUI final : public DraftListUI<VONormalDraftRankStartData> {};
