/*
 * Encodes the prices during static initialization, so initializers in other source files must not
 * read them.
 */
#include "data/conf/ConfConst.h"

#include "core/CodecUtils.h"

const std::string ConfConst::SKILL_HALF_TIME_DIAMOND = DecodeUtil::EncodeToStr(30);
const std::string ConfConst::CELEBRITY_SPONSORSHIP_DIAMOND = DecodeUtil::EncodeToStr(60);
const std::string ConfConst::LUCKYWHEEL_PLAY_COST = DecodeUtil::EncodeToStr(20);
