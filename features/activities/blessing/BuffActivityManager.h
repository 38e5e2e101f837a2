// The blessing: energy that is spent at home fills a lantern, and each of its levels burns for some hours. As long as
// it burns, some of what parcels hold comes a step higher.
#pragma once

#include <string>
#include <vector>

class BuffActivityManager {
public:
    struct Count {
        int least, most;
    };
    // Of a parcel's things; none for a level that there isn't.
    static Count RaisedBy(int level);
    // Which of these things out of a parcel come a step higher now.
    static std::vector<bool> CreatLVDrawnList(const std::vector<std::string>& names);
};
