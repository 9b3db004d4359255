/*
 * Formats one row of a leaderboard and colours it in two steps: first all five texts alike, then
 * the score alone, whose colour would otherwise be overwritten.
 */
#include "career/competitions/screens/StandingTexts.h"

#include "core/Utility.h"
#include "engine/template/Theme.h"
#include "ui/common/UIUtil.h"

void StandingTexts::Show(const Values& values) {
    player->text = values.name;
    strokes->text = UIUtil::GetStrokesStr(values.strokes);
    drive->text = Utility::SafeFormat("{0:N1}", values.drive);
    gir->text = Utility::SafeFormat("{0:P1}", values.gir);
    putting->text = Utility::SafeFormat("{0:N3}", values.putting);
    for (Text* text : {player.Get(), strokes.Get(), drive.Get(), gir.Get(), putting.Get()}) {
        text->color = values.isMine ? greenColor : normalColor;
    }
    // On the player's own row, a score of -3 turns to the ice colour, while 0 or +2 keeps
    // greenColor like its neighbours.
    if (!values.isMine) {
        UIUtil::SetStrokesTextColor(strokes, values.strokes, true);
    } else if (values.strokes < 0) {
        strokes->color = ThemeColor("ice");  // red cannot be read on green
    }
}
