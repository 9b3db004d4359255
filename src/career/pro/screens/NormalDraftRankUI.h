// The result of the draft from one tier to the next, and who moves up.
#pragma once

#include "career/pro/screens/DraftListUI.h"

class NormalDraftRankUI final : public DraftListUI<VONormalDraftRankData> {};
