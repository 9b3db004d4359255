// Records that one operation writes belong together: they reach the disk when the operation ends, all or none. When it
// ends with an exception, no file changes.
//     Together together;
//     ...                  // any number of SaveData calls
#pragma once

#include "data/save/SaveData.h"

class Together {
public:
    Together();
    ~Together();

private:
    SaveHold hold_;
    int exceptions_;
};

// The full record, the account and the summary; without a golfer the account alone.
void SaveAllRecords();
