/*
 * Joins the localized text for a key with the time left, measured on the server's clock.
 */
#include "league/screens/LeftHole.h"

#include "core/Utility.h"
#include "league/LG.h"
#include "ui/common/UIUtil.h"

std::string LeftHoleText(const char* key, std::int64_t until) {
    std::string text = UIUtil::Local(key);
    if (until > 0) text += "  " + Utility::FormatLeftTimeByMilliseconds(until - LG::Time().ServerTimeEx());
    return text;
}
