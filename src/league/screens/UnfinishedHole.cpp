/*
 * Builds the text for an unfinished game and adds the time left by the server's clock if there is
 * a deadline.
 */
#include "league/screens/UnfinishedHole.h"

#include "core/Utility.h"
#include "league/LG.h"
#include "ui/common/UIUtil.h"

std::string UnfinishedHoleText(const char* key, std::int64_t deadline) {
    std::string text = UIUtil::Local(key);
    if (deadline > 0) text += "  " + Utility::FormatLeftTimeByMilliseconds(deadline - LG::Time().ServerTimeEx());
    return text;
}
