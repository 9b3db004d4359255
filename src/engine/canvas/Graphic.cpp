/*
 * Sets alpha by assigning a whole changed colour, which keeps red, green and blue.
 */
#include "engine/canvas/Graphic.h"

void Graphic::SetAlpha(float alpha) {
    Color changed = color;
    changed.a = alpha;
    color = changed;
}
