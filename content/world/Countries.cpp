// Countries with their place on the map.
#include "World.h"
#include "data/conf/ConfPeople.h"
#include "data/conf/ConfPeopleEnums.h"

namespace {
// The map spans 360 degrees of longitude and 180 of latitude. With a width twice the height, a
// degree is equally long on both axes, about 1.89 units; changing only one of the two would
// stretch the map.
constexpr float kMapWidth = 680, kMapHeight = 340;

struct Country {
    ConfCountryEnum id;
    const char* name;
    // In degrees, with south and west negative.
    float latitude, longitude;
};
using enum ConfCountryEnum;
// The order counts: a row's position becomes its Createsort, so "International" must stay first to
// get 0, and a country inserted in the middle shifts all later ones.
const Country kCountries[] = {
    {INT, "International", 0, 0},   {US, "United States", 39, -98}, {GB, "Great Britain", 54, -2},
    {CA, "Canada", 56, -106},       {AU, "Australia", -25, 134},    {FR, "France", 46.5f, 2.5f},
    {ZA, "South Africa", -29, 24},  {BE, "Belgium", 50.6f, 4.6f},   {PH, "Philippines", 12.5f, 122.5f},
    {ES, "Spain", 40, -4},          {NZ, "New Zealand", -42, 173},  {SE, "Sweden", 62, 15},
    {TH, "Thailand", 15.5f, 101},   {AR, "Argentina", -35, -65},    {KR, "South Korea", 36.5f, 128},
    {JP, "Japan", 36.5f, 138},      {TW, "Taiwan", 23.7f, 121},     {HK, "Hong Kong", 22.3f, 114.2f},
    {CN, "China", 35, 104},         {DE, "Germany", 51, 10},        {PT, "Portugal", 39.5f, -8},
    {IT, "Italy", 43, 12.5f},       {MX, "Mexico", 23.5f, -102},    {IE, "Ireland", 53.2f, -8},
    {NO, "Norway", 61, 9},          {CO, "Colombia", 4, -73},       {PR, "Puerto Rico", 18.2f, -66.4f},
    {VE, "Venezuela", 7, -66},      {IN, "India", 22, 79},          {ZW, "Zimbabwe", -19, 30},
    {SK, "Slovakia", 48.7f, 19.5f}, {FI, "Finland", 64, 26},        {DK, "Denmark", 56, 9.5f},
    {PY, "Paraguay", -23.3f, -58},  {AT, "Austria", 47.5f, 14},     {CL, "Chile", -33, -71},
};
}  // namespace

void MakeCountries(World& world) {
    int order = 0;
    for (const Country& country : kCountries) {
        auto& row = world.Add<ConfCountry>(country.id);
        row.Name = TextKey(country.name);
        row.Createsort = order++;  // 0: "International" is not offered to new golfers
        // Positions are signed offsets from the middle of the map, where latitude and longitude
        // are 0. Japan, at 138 east, gets 138 * 680 / 360, about 260.7.
        row.MapX = country.longitude * kMapWidth / 360;
        // North is positive. The signs of both offsets then choose PosType: Japan gets 1, the
        // United States 2, Australia 3 and Argentina 4. Zero counts as negative, so
        // "International" gets 4.
        row.MapY = country.latitude * kMapHeight / 180;
        // The label is on the side towards the middle of the map, where there is room.
        row.PosType = (row.MapY > 0 ? 1 : 3) + (row.MapX > 0 ? 0 : 1);
    }
}
