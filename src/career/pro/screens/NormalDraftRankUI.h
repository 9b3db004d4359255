// Who moves up after the draft from one tier to the next.
#pragma once

#include "career/pro/screens/DraftListUI.h"

class NormalDraftRankUI final : public DraftListUI<VONormalDraftRankData> {};
